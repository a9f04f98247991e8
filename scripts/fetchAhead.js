// Stands in the page, before anything else: the client itself would ask for these files one or two round trips later.
// Content security policies name its hash, so it is the same in every build, and has its values from the element beside.
{
  const { base, storage, texts, shell, next } = JSON.parse(document.getElementById("files-ahead").text);
  const ahead = new Map();
  window.filesAhead = ahead;

  // It only fills the browser's cache: `importFetched` says why it must not import.
  const arrives = async (file) => {
    const answer = await fetch(base + file);
    return answer.ok && Boolean(await answer.blob());
  };
  const fetchFile = (file) =>
    ahead.set(
      file.replace("assets/", ""),
      arrives(file).catch(() => false),
    );

  try {
    const isSignedIn = localStorage.getItem(`${storage}-hasCredentials`);
    // Without the shell nothing can be asked, and a browser asks some servers for six files at once.
    if (isSignedIn) shell.forEach(fetchFile);
    const language = localStorage.getItem(`${storage}-locale`);
    for (const name of new Set([language, `own/${language}`, "en"])) {
      if (texts[name]) fetchFile(texts[name]);
    }
    if (isSignedIn) next.forEach(fetchFile);
  } catch {
    // The browser keeps its storage to itself.
  }
}
