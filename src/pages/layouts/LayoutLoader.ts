import { EntityQuery } from "../../core/server/EntityQuery";
import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { UserDataService } from "../../core/server/UserDataService";
import { safeParse } from "../../core/support/documents/safeParse";
import { NotThere } from "../../core/support/state/NotThere";
import type { LayoutKind } from "./LayoutKind";

const list = graphql(`
  query layouts($org: Uuid!, $query: String!) {
    layouts(org: $org, query: $query) {
      id
      name
      document
      kind
      handle
      location
      classification
      createdAt
      updatedAt
      order
      status
    }
  }
`);

const item = graphql(`
  query layout($org: Uuid!, $query: String!) {
    layouts(org: $org, query: $query) {
      id
      name
      document
      kind
      location
      classification
      createdAt
      updatedAt
      order
      status
    }
  }
`);

type ListReply = ResultOf<typeof list>;
/** A page, menu or document that an org configured. */
export type LayoutRecord = Partial<NonNullable<ListReply["layouts"]>[number]>;
type LayoutsReply = Reply<{ layouts: LayoutRecord[] | null }>;

/** Reads layouts for the screens that show them. */
export class LayoutLoader extends UserDataService {
  static readonly firstDocument = "layouts[0].document";
  override readonly listQuery = list;
  override readonly itemQuery = item;

  /** Adds what each document says as `page`; a record whose document can't be read stays as it is. */
  static mapDocuments<Document = object>(
    layouts: readonly LayoutRecord[],
  ): (LayoutRecord & { page?: Document })[] {
    return layouts.map((layout) => {
      const page = layout.document ? safeParse(layout.document) : {};
      return page ? { ...layout, page } : layout;
    });
  }

  /** The layouts of a kind that apply to a location: "web", "mobile" or "any". */
  loadLayoutList(kind: LayoutKind, location: string): Promise<Reply<ListReply>> {
    return this.query(list, { query: `${kind}:${location}` });
  }

  /** The page with an id, or that a query finds, also when nobody has built it yet. Fails when there is none. */
  async page(id: string): Promise<Reply<ResultOf<typeof item>>> {
    const here = this.visit.of(this);
    const known = await here.item(id);
    if (this.hasDocument(known)) return known;
    // That there was none is remembered, too, and whoever tries again may have been given the page meanwhile.
    const reply = await here.queryNoCache(item, { query: EntityQuery.item(id) });
    if (!reply.data?.layouts?.length) throw new NotThere(`There is no page ${id}`);
    return reply;
  }

  hasDocument({ data }: LayoutsReply): boolean {
    return Boolean(data?.layouts?.[0]?.document);
  }

  /** `replacements` change the document's text before it is read: patterns, and what takes their places. */
  getFirstDocument<Document = object>(
    { data }: LayoutsReply,
    replacements: Record<string, string> = {},
  ): Partial<Document> {
    const text = Object.entries(replacements).reduce(
      (document, [pattern, value]) => document.replace(new RegExp(pattern, "g"), () => value),
      data?.layouts?.[0]?.document || "{}",
    );
    return safeParse(text, {});
  }
}
