/** What the property dialog edits: a part of the document, by the form of that name. */
export type CanvasSelection = { path: string; schema: "column" | "settings" | "page" | "dataSource" };

/** Gets the document as it is by then. */
export type ChangeDocument = (make: (document: object) => object) => void;

/** What every piece of the canvas can do. Both stay the same functions for as long as the editor is open. */
export type CanvasActions = {
  onChange: ChangeDocument;
  onSelect: (selection: CanvasSelection) => void;
};
