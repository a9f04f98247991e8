import type { Dispatch } from "./records";

/** A dispatch's place in the order of days; within a day the earlier written comes first. */
export function placeOf(dispatch: Dispatch): string {
  return `${dispatch.when} ${dispatch.createdAt} ${dispatch.id}`;
}

/** The first position whose dispatch stands at or after the place. */
function positionOf(list: Dispatch[], place: string): number {
  let low = 0;
  let high = list.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (placeOf(list[middle]!) < place) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** An organisation's dispatches in the order of their days, for everybody and for each person. */
export class DispatchStore {
  private readonly byId = new Map<string, Dispatch>();
  private readonly all: Dispatch[] = [];
  private readonly byUser = new Map<string, Dispatch[]>();

  constructor(dispatches: Dispatch[]) {
    const places = dispatches.map((dispatch) => ({ dispatch, place: placeOf(dispatch) }));
    places.sort((one, other) => (one.place < other.place ? -1 : 1));
    for (const { dispatch } of places) {
      this.byId.set(dispatch.id, dispatch);
      this.all.push(dispatch);
      this.shelfOf(dispatch)?.push(dispatch);
    }
  }

  get(id: string): Dispatch | undefined {
    return this.byId.get(id);
  }

  add(dispatch: Dispatch): void {
    this.byId.set(dispatch.id, dispatch);
    for (const list of this.listsOf(dispatch)) {
      list.splice(positionOf(list, placeOf(dispatch)), 0, dispatch);
    }
  }

  remove(dispatch: Dispatch): void {
    this.byId.delete(dispatch.id);
    for (const list of this.listsOf(dispatch)) list.splice(list.indexOf(dispatch), 1);
  }

  /** Changes a dispatch; its day or owner may change with it. */
  update(dispatch: Dispatch, changes: Partial<Dispatch>): void {
    this.remove(dispatch);
    Object.assign(dispatch, changes);
    this.add(dispatch);
  }

  /** The dispatches from the first day to the last, earliest first; of one person when given. */
  between(first: string | undefined, last: string | undefined, userId?: string): Dispatch[] {
    const list = userId ? (this.byUser.get(userId) ?? []) : this.all;
    return list.slice(first ? positionOf(list, first) : 0, last ? positionOf(list, `${last}~`) : undefined);
  }

  private listsOf(dispatch: Dispatch): Dispatch[][] {
    const shelf = this.shelfOf(dispatch);
    return shelf ? [this.all, shelf] : [this.all];
  }

  private shelfOf(dispatch: Dispatch): Dispatch[] | undefined {
    if (!dispatch.userId) return undefined;
    const shelf = this.byUser.get(dispatch.userId) ?? [];
    this.byUser.set(dispatch.userId, shelf);
    return shelf;
  }
}
