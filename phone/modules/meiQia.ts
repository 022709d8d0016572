import { noted, type PhoneModule } from './module'

export const meiQia = (): PhoneModule => ({ initMeiQia: noted })
