type ModelClass<T> = new () => T;
type ReadableClass<T> = ModelClass<T> & Pick<typeof TransportModel, "fromTransport">;

/** Base of records read from the server: a plain object with the reply's fields copied on. */
export class TransportModel {
  /** Records that derive more from what was sent override this one; the others follow it. */
  static fromTransport<T extends object>(this: ModelClass<T>, record: object | object[]): T {
    return TransportModel.attach(new this(), record);
  }

  static Apply<T extends object>(this: ReadableClass<T>, records: readonly object[]): T[] {
    return records.map((record) => this.fromTransport(record));
  }

  /** The first record of a list; an empty one when there is none. */
  static Head<T extends object>(this: ReadableClass<T>, records: readonly object[] | null | undefined): T {
    return this.fromTransport(records?.[0] ?? {});
  }

  static attach<T extends object>(target: T, record: object | readonly object[] | null | undefined): T {
    return Object.assign(target, Array.isArray(record) ? record[0] : record);
  }
}
