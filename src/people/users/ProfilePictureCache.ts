import { instanceOf } from "../../core/server/instanceOf";
import { isPage } from "../../core/server/Refusal";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { LocalStore } from "../../core/support/storage/LocalStore";

const storageKey = (id: string) => `profilePicture:${id}`;

/** Profile pictures, as texts that an image can show. They are kept on the device and renewed now and then. */
export class ProfilePictureCache {
  private static readonly imageCache = new Map<string, string>();
  private static readonly largeImage = new Map<string, string>();
  /** Whose pictures were stored since the client started. */
  private static readonly refreshed = new Set<string>();

  private readonly address = `${BrandConfig.getRestServer()}/profile/`;
  private readonly underWay = new Map<string, Promise<string | undefined>>();

  static get Instance(): ProfilePictureCache {
    return instanceOf(ProfilePictureCache);
  }

  static fromCache(id: string): string | undefined {
    return (
      ProfilePictureCache.imageCache.get(id) || LocalStore.Instance.getGlobalItem(storageKey(id)) || undefined
    );
  }

  static setCache(id: string, picture?: string | null): void {
    if (!picture) return;
    ProfilePictureCache.imageCache.set(id, picture);
    ProfilePictureCache.refreshed.add(id);
    LocalStore.Instance.setGlobalItem(storageKey(id), picture);
  }

  static fromCacheLarge(id: string): string | undefined {
    return ProfilePictureCache.largeImage.get(id);
  }

  /** The large picture at hand, else the one on the server, if there is any. Fails when nobody knows. */
  static async loadLarge(id: string): Promise<string | undefined> {
    const known = ProfilePictureCache.fromCacheLarge(id);
    if (known) return known;
    void ProfilePictureCache.renewStored(id);
    return readPicture(`${BrandConfig.getRestServer()}/profile-large/${id}`);
  }

  /** Whoever sees somebody's new face in large doesn't find the old one in their lists from then on. */
  private static async renewStored(id: string): Promise<void> {
    const stored = ProfilePictureCache.fromCache(id);
    if (!stored) return;
    const latest = await ProfilePictureCache.Instance.fetch(id);
    // Somebody may have chosen another one meanwhile.
    if (ProfilePictureCache.fromCache(id) === stored) ProfilePictureCache.setCache(id, latest);
  }

  /** The large picture serves as the small one too. */
  static setCacheLarge(id: string, picture: string): void {
    ProfilePictureCache.largeImage.set(id, picture);
    ProfilePictureCache.setCache(id, picture);
  }

  /** Now and then a stored picture is worth a new look, at most once a run. */
  static shouldRefresh(id: string): boolean {
    return !ProfilePictureCache.refreshed.has(id) && Math.floor(Math.random() * 101) < 5;
  }

  /** For the end of a session. The stored copies go with the rest of the storage. */
  static clear(): void {
    ProfilePictureCache.imageCache.clear();
    ProfilePictureCache.largeImage.clear();
    ProfilePictureCache.refreshed.clear();
    ProfilePictureCache.Instance.underWay.clear();
  }

  /** The picture on the server, or nothing. A face that many rows ask for at once is fetched once. */
  fetch(id: string): Promise<string | undefined> {
    const known = this.underWay.get(id);
    if (known) return known;
    const picture = fetchPicture(this.address + id).then((answer) => {
      // The person who wanted to see it has signed out.
      if (this.underWay.get(id) !== picture) return undefined;
      this.underWay.delete(id);
      return answer;
    });
    this.underWay.set(id, picture);
    return picture;
  }
}

async function readPicture(address: string): Promise<string | undefined> {
  const response = await fetch(address);
  if (response.status === 404) return undefined;
  const picture = await response.text();
  if (!response.ok || isPage(picture)) throw new Error(`No picture: ${response.status}`);
  return picture || undefined;
}

async function fetchPicture(address: string): Promise<string | undefined> {
  try {
    return await readPicture(address);
  } catch {
    console.error("network error");
    return undefined;
  }
}
