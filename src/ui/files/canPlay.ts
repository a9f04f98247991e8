const playable = /\.(mp4|m4v|mov|webm|ogv|mp3|m4a|wav|aac|flac|ogg|oga|m3u8)(?=$|[?#])/i;

/** Whether the media player can play an address, by the kind of file that it names. */
export function canPlay(url: string | null | undefined): boolean {
  return playable.test(url ?? "");
}
