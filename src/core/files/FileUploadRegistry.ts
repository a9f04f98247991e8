import { signedOut } from "../server/sessionEvents";
import { FileUpload } from "./FileUpload";
import { UploadImpl } from "./UploadImpl";

/** Knows every upload of this run. */
export class FileUploadRegistry {
  static uploadList: FileUpload[] = [];
  /** Ends with the session: nothing goes on being stored in the name of somebody who signed out. */
  static session = new AbortController();

  static createFileUpload(): FileUpload {
    const upload = new FileUpload(FileUploadRegistry);
    FileUploadRegistry.uploadList.push(upload);
    return upload;
  }

  /** Acts on a later turn, when the upload's own callbacks have run. */
  static freeFileUpload(uploadId: string): void {
    setTimeout(() => {
      FileUploadRegistry.uploadList = FileUploadRegistry.uploadList.filter(
        (upload) => upload.uploadId !== uploadId,
      );
    });
  }

  static createUploadImpl(): UploadImpl {
    return new UploadImpl();
  }

  /** Stops every transfer. */
  static stopAll(): void {
    FileUploadRegistry.session.abort();
    FileUploadRegistry.session = new AbortController();
    FileUploadRegistry.uploadList = [];
  }
}

signedOut.listen(() => FileUploadRegistry.stopAll());
