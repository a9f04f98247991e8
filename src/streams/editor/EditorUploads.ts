import type { UploadCoordinator } from "../../core/files/UploadCoordinator";
import { withAttachmentAfter, withUpload } from "./blocks/blockList";
import type { EditorSession } from "./EditorSession";
import { addAttachment, blocksChange } from "./state/operations";

/** Brings pictures, films and files into the text of one editor, and tells how far they are. */
export class EditorUploads {
  private wanted?: string;

  constructor(private readonly session: EditorSession) {}

  /** The screen's pickers are ready. */
  saveTarget = (drop: UploadCoordinator): void => {
    this.session.change((state) => ({ ...state, drop }));
    if (this.wanted) this.onTrigger(this.wanted);
  };

  /** Opens the camera or the library, as soon as there are pickers. */
  onTrigger = (kind: string): void => {
    const { drop } = this.session.state;
    this.wanted = drop ? undefined : kind;
    if (kind === "camera" || kind === "photo") drop?.camera();
    if (kind === "video") drop?.video();
    if (kind === "library") drop?.library();
  };

  notifyUnderWay = (uploadCount: number): void => this.session.change((state) => ({ ...state, uploadCount }));

  notifyStart = (attachmentId: string, _count: number, file: File): void => {
    const { session } = this;
    if (this.has(attachmentId)) {
      this.mark(attachmentId, "running");
      return;
    }
    const at = session.blocks.findIndex(({ id }) => id === session.activeBlock);
    const blocks = withAttachmentAfter(session.blocks, at, attachmentId, file);
    session.change(blocksChange, blocks);
    // The next file comes after this one.
    session.activeBlock = blocks.find(({ content }) => content === attachmentId)?.id;
  };

  notify = (attachmentId: string): void => {
    // Somebody may have taken it out meanwhile.
    if (!this.has(attachmentId)) return;
    this.session.change(addAttachment, attachmentId);
    this.mark(attachmentId, "done");
  };

  notifyFail = (attachmentId: string): void => this.mark(attachmentId, "failed");

  private has(attachmentId: string): boolean {
    return this.session.blocks.some(({ content }) => content === attachmentId);
  }

  private mark(attachmentId: string, upload: Parameters<typeof withUpload>[2]): void {
    this.session.change(blocksChange, withUpload(this.session.blocks, attachmentId, upload));
  }
}
