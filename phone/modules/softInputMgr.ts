import { noted, type PhoneModule } from './module'

/** The browser brings its own keyboard. */
export const softInputMgr = (): PhoneModule<'softInputMgr'> => ({ toggleKeyboard: noted })
