const sound = /\.(m4a|m4b|mp4a|mpga|mp2|mp2a|mp3|m2a|m3a|wav|weba|aac|oga|ogg|spx|flac)($|[?#])/i;
const film = /\.(mp4|og[gv]|webm|mov|m4v|m3u8)($|[?#])/i;
const youtube =
  /^https?:\/\/(?:www\.|m\.)?(?:youtube(?:-nocookie)?\.com\/(?:watch\?(?:.*&)?v=|embed\/|shorts\/|live\/|v\/)|youtu\.be\/)([\w-]{11})/i;
const vimeo = /^https?:\/\/(?:www\.|player\.)?vimeo\.com\/(?:video\/)?(\d+)(?:\/([\da-f]+))?/i;

export const isSound = (address: string): boolean => sound.test(address);

/** The page that plays the videos of a video site, for a frame. */
export function embedAddress(address: string): string | undefined {
  const [, video] = youtube.exec(address) ?? [];
  if (video) return `https://www.youtube-nocookie.com/embed/${video}?playsinline=1`;
  const [, film, key] = vimeo.exec(address) ?? [];
  return film ? `https://player.vimeo.com/video/${film}${key ? `?h=${key}` : ""}` : undefined;
}

/** Whether the media player can play what the address leads to. */
export function canPlay(address: string): boolean {
  return sound.test(address) || film.test(address) || embedAddress(address) !== undefined;
}
