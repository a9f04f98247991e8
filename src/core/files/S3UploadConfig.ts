import { BrandConfig } from "../support/brand/BrandConfig";
import { settings } from "../support/platform/settings";

export type S3Settings = {
  awsKey: string;
  region: string;
  /** Address of the bucket; objects lie under it. */
  endpoint: string;
  /** Bytes in every part but the last. */
  partSize: number;
  partsInFlight: number;
  contentMd5: (bytes: Blob) => Promise<string>;
  sha256: (text: string) => Promise<string>;
  /** Gives the signature of a string to sign, or rejects for good with something that is no error. */
  sign: (dateStamp: string, stringToSign: string) => Promise<string>;
};

const digestStep = 262_144;

export const S3UploadConfig = {
  config(awsKey: string, bucket: string, region: string, sign: S3Settings["sign"]): S3Settings {
    return {
      awsKey,
      region,
      endpoint: new URL(settings.STORAGE_ENDPOINT.replace("{bucket}", bucket), BrandConfig.getRestServer())
        .href,
      partSize: 6_291_456,
      partsInFlight: 8,
      contentMd5: S3UploadConfig.compute,
      sha256: S3UploadConfig.sha,
      sign,
    };
  },

  /** The MD5 digest in base64. Reads the bytes step by step, so that the page stays alive meanwhile. */
  async compute(bytes: Blob): Promise<string> {
    const { createMD5 } = await import("hash-wasm");
    const digest = await createMD5();
    for (let at = 0; at < bytes.size; at += digestStep) {
      digest.update(new Uint8Array(await bytes.slice(at, at + digestStep).arrayBuffer()));
    }
    return btoa(String.fromCharCode(...digest.digest("binary")));
  },

  /** The SHA-256 digest in hexadecimal. Web Crypto is missing in shells whose page has no secure address. */
  async sha(text: string): Promise<string> {
    const { sha256 } = await import("hash-wasm");
    return sha256(text);
  },
};
