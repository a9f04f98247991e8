/*
 * Reads wiki pages by two queries: a light one for lists and one with the text for a single page.
 * The reply types are derived from the queries, so a field added to a query reaches the records
 * built on them. No method here passes an org, though both queries require one: the base class has
 * to fill it in.
 */
import type { ReadOptions, Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const children = graphql(`
  query wikiPages($org: Uuid!, $id: Uuid, $parentId: Uuid) {
    pages(id: $id, parentId: $parentId, org: $org) {
      id
      parent
      name
      createdAt
      updatedAt
      status
    }
  }
`);

/**
 * Answers with a list even for one id; loadPage takes its first entry and treats an empty list as
 * a page that is not there.
 */
const page = graphql(`
  query wikiPage($org: Uuid!, $id: Uuid) {
    pages(id: $id, org: $org) {
      id
      parent
      name
      display
      document
      createdAt
      updatedAt
      dispatchQuery
      status
    }
  }
`);

export type WikiPagesReply = ResultOf<typeof children>;
export type WikiPageReply = ResultOf<typeof page>;

/** The pages that an org keeps for its members to read. */
export class WikiPageService extends UserDataService {
  override readonly listQuery = children;
  override readonly itemQuery = page;

  static get Instance(): WikiPageService {
    return instanceOf(WikiPageService);
  }

  /** The pages below a page; the notebooks when no page is given. */
  getChildren(parentId?: string, options?: ReadOptions): Promise<Reply<WikiPagesReply>> {
    return this.query(children, { parentId }, options);
  }

  getById(id: string, options?: ReadOptions): Promise<Reply<WikiPageReply>> {
    return this.query(page, { id }, options);
  }

  /**
   * Takes no read options, as there is no known copy to show first.
   */
  getByIdNoCache(id: string): Promise<Reply<WikiPageReply>> {
    return this.singleNoCache({ id }, undefined, page);
  }
}
