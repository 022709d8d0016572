/** What the service knows about one health subject; articles, videos, courses and posts are made of it. */
export interface Subject {
  name: string
  /** The two tags above its own: a department and its ward, or a group of emergencies. */
  division: [first: string, second: string]
  art: string
  why: string
  tips: [string, string, string, string]
  /** When to see a doctor. */
  alarm: string
  news: [title: string, summary: string][]
  videos: string[]
}
