import { FileUploadRegistry } from "../../core/files/FileUploadRegistry";
import { UploadCoordinator } from "../../core/files/UploadCoordinator";
import { type OutboxFile, OutboxFiles } from "../../core/outbox/OutboxFiles";
import { DispatchLoadState } from "../../dispatch/service/DispatchLoadState";
import { isAttachment, withAttachmentAfter } from "./blocks/blockList";
import type { EditorSession } from "./EditorSession";
import { addAttachment, blocksChange, removeAttachment } from "./state/operations";

/** Brings pictures, films and files into the text of one editor. The outbox keeps and stores them from then on. */
export class EditorUploads {
  /** What the pickers and drop zones of the editor hand their files to. */
  readonly target = new UploadCoordinator();

  constructor(private readonly session: EditorSession) {
    this.target.attachUploader(FileUploadRegistry.createFileUpload(), () => {});
    this.target.attachApproval(({ files, isReading }) => {
      // Nobody has touched the editor before, where it opens the camera by itself.
      session.draft.begin();
      files.forEach(this.add);
      session.change((state) => ({ ...state, isReading }));
    });
  }

  /** The picked files that stand in the text. */
  get files(): OutboxFile[] {
    return this.session.blocks
      .filter(isAttachment)
      .flatMap(({ content }) => OutboxFiles.Instance.find(content) ?? []);
  }

  /** Opens the camera or the library. */
  onTrigger = (kind: string): void => {
    if (kind === "camera" || kind === "photo") this.target.camera();
    if (kind === "video") this.target.video();
    if (kind === "library") this.target.library();
  };

  add = (file: File): void => {
    const { session } = this;
    const { id } = OutboxFiles.Instance.add(file);
    const at = session.blocks.findIndex((block) => block.id === session.activeBlock);
    const blocks = withAttachmentAfter(session.blocks, at, id);
    session.change(blocksChange, blocks);
    session.change(addAttachment, id);
    // The next file comes after this one.
    session.activeBlock = blocks.find(({ content }) => content === id)?.id;
  };

  /** Picked files outlive the page on the device. Where one is gone from there, nothing stands in its place. */
  async find(): Promise<void> {
    const { attachments } = this.session.state.dispatch;
    // The platform's own have `null` for an address until they are processed.
    const picked = (attachments ?? []).filter(
      ({ id, url }) => id && (url === undefined || url?.startsWith("blob:")),
    );
    if (picked.length === 0) return;
    const step = (next: DispatchLoadState) => this.session.change((state) => ({ ...state, step: next }));
    step(DispatchLoadState.Fetching);
    const found = await OutboxFiles.Instance.load(picked.map(({ id }) => id!));
    for (const { id } of picked) if (!found.some((file) => file.id === id)) this.remove(id!);
    step(DispatchLoadState.Ready);
  }

  /** Takes an attachment out of the text. */
  remove(id: string): void {
    const { session } = this;
    session.change(removeAttachment, id);
    session.change(
      blocksChange,
      session.blocks.filter(({ content }) => content !== id),
    );
    this.drop(id);
  }

  /** What was picked here is not wanted any more. */
  discard(): void {
    this.target.cancelUpload();
    for (const { id } of this.files) this.drop(id);
  }

  private drop(id: string): void {
    if (!this.session.held.has(id)) OutboxFiles.Instance.drop(id);
  }
}
