import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";
import type { VariablesFor } from "../server/serviceVariables";
import { draftPictures, withoutPictures, withPictures } from "./wikiPictures";

type Text = string | null | undefined;
type Texts = { document?: Text; display?: Text };

const eachText = <Page extends Texts>(page: Page, read: (text: Text) => Text): Page => ({
  ...page,
  ...("document" in page && { document: read(page.document) }),
  ...("display" in page && { display: read(page.display) }),
});

/** An org's wiki pages, for those who write them. */
export class WikiPageAdminService extends AdminDataService {
  override readonly path = "pages";
  override readonly copies = { document: "display" };

  override readonly listQuery = adminGraphql(`
    query adminPages($org: Uuid!) {
      pages(org: $org) { name id status parent }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query adminPage($org: Uuid!, $query: String) {
      pages(org: $org, query: $query) {
        name id parent display document handle createdAt updatedAt status dispatchQuery
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createPage($org: Uuid!, $parent: Uuid) { createPage(org: $org, parent: $parent) }
  `);

  override readonly updateString = adminGraphql(`
    mutation updatePage(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $status: String
      $display: String
      $document: String
      $parent: Uuid
      $handle: String
      $dispatchQuery: String
    ) {
      updatePage(
        org: $org
        id: $id
        name: $name
        status: $status
        display: $display
        document: $document
        parent: $parent
        handle: $handle
        dispatchQuery: $dispatchQuery
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deletePage($org: Uuid!, $id: Uuid!) { deletePage(org: $org, id: $id) { result } }
  `);

  static get Instance(): WikiPageAdminService {
    return instanceOf(WikiPageAdminService);
  }

  override forEditing<Page>(page: Page): Page {
    return eachText(page as Page & Texts, withoutPictures);
  }

  override async update(page: VariablesFor<this["updateString"]>) {
    await draftPictures.find([page.document, page.display]);
    return super.update(eachText(page, withPictures));
  }
}
