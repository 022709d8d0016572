import type { Account } from '../state/accounts.ts'
import { type Fields, listOf, textOf } from './fields.ts'
import { denied } from './refusal.ts'

export interface Upload {
  type: string
  bytes: Uint8Array
}

/** One request as an endpoint sees it: its fields, wherever they travelled, and who sent it. */
export class Call {
  constructor(
    readonly fields: Fields,
    readonly visitor?: Account,
    readonly token = '',
    readonly upload?: Upload,
  ) {}

  /** The signed-in account; without one the request ends here. */
  get user(): Account {
    return this.visitor ?? denied()
  }

  has(name: string): boolean {
    return name in this.fields
  }

  text(name: string): string {
    return textOf(this.fields[name])
  }

  number(name: string): number {
    return Number(this.text(name)) || 0
  }

  texts(name: string): string[] {
    return listOf(this.fields[name]).map(textOf)
  }

  numbers(name: string): number[] {
    return this.texts(name).map(Number)
  }
}

export type Endpoint = (call: Call) => unknown
export type Endpoints = Partial<Record<`${'GET' | 'POST' | 'DELETE'} ${string}`, Endpoint>>
