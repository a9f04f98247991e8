/*
 * Renders one long page of titled samples, feeding shared UI components with fixed data declared
 * at module level. The main component keeps no state of its own. Samples that need a current
 * value, such as a date, a search filter or the open dialog, are small components further down
 * that own it through hooks, so a change there renders that sample again and not the whole page.
 * Awkward texts, namely a very long German one and a right-to-left Arabic one, are reused across
 * samples to show how layouts cope. Two heavier galleries and the drag sample load on demand
 * behind Suspense boundaries.
 */
import { Button, List, ThemeProvider } from "@mui/material";
import { lazy, type ReactNode, Suspense, useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { themeSlot } from "../../core/server/themeSlot";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import UserAvatar from "../avatars/UserAvatar";
import BackCloseButton from "../buttons/BackCloseButton";
import CardCarousel from "../carousels/CardCarousel";
import SwipeCarousel from "../carousels/SwipeCarousel";
import CodeEditor from "../code/CodeEditor";
import JsonTree from "../code/JsonTree";
import DateNavigator from "../dates/DateNavigator";
import DatePickerButton from "../dates/DatePickerButton";
import DateText from "../dates/DateText";
import WeekdayHeader from "../dates/WeekdayHeader";
import DialogTitleBar from "../dialogs/DialogTitleBar";
import LinkPromptDialog from "../dialogs/LinkPromptDialog";
import OptionsDialog from "../dialogs/OptionsDialog";
import ResponsiveDialog from "../dialogs/ResponsiveDialog";
import FileAttachmentRow from "../files/FileAttachmentRow";
import FileDropZone from "../files/FileDropZone";
import ColorSwatch from "../icons/ColorSwatch";
import FaIcon from "../icons/FaIcon";
import Icon from "../icons/Icon";
import { IconColorTable } from "../icons/IconColorTable";
import BorderedBox from "../layout/BorderedBox";
import DeviceModeSwitcher, { type DeviceMode } from "../layout/DeviceModeSwitcher";
import EditorHeader from "../layout/EditorHeader";
import FluidLayout from "../layout/FluidLayout";
import ScreenTitle from "../layout/ScreenTitle";
import CheckTree from "../lists/CheckTree";
import LongList from "../lists/LongList";
import PaginationBar from "../lists/PaginationBar";
import SearchInput from "../lists/SearchInput";
import ActivityBar from "../loading/ActivityBar";
import Empty from "../loading/Empty";
import EmptyState from "../loading/EmptyState";
import ListSkeleton from "../loading/ListSkeleton";
import LoadFailed from "../loading/LoadFailed";
import LoadingSpinner from "../loading/LoadingSpinner";
import { retriable } from "../loading/retriable";
import LocationMap from "../maps/LocationMap";
import ImagePreview from "../media/ImagePreview";
import MediaPlayer from "../media/MediaPlayer";
import ActionMenuList, { type ActionMenuItem } from "../menus/ActionMenuList";
import ActionSheet from "../menus/ActionSheet";
import ActionsDropdown from "../menus/ActionsDropdown";
import MenuRow from "../menus/MenuRow";
import SaveFailed from "../notices/SaveFailed";
import { Stopwatch } from "../stopwatch/Stopwatch";
import InlineMarkdownText from "../text/InlineMarkdownText";
import RichTextEditor from "../text/RichTextEditor";
import RichTextView from "../text/RichTextView";
import "./gallery.css";

/**
 * These lazy components must stay at module level: created inside a render they would be a new
 * component type each time, losing state and suspending again. The import starts when the
 * component is first rendered, and until it resolves the nearest Suspense shows its fallback. This
 * one shares a boundary with FilesGallery, so a card skeleton stands in for both until both are
 * ready.
 */
const FormGallery = lazy(retriable(() => import("../forms/FormGallery")));
/**
 * Has a boundary of its own inside the Board sample, without a fallback. While it loads, the
 * heading is already there with nothing beneath it, and the rest of the page is unaffected.
 */
const DragSample = lazy(retriable(() => import("../dragging/DragSample")));
const FilesGallery = lazy(retriable(() => import("../files/FilesGallery")));

/**
 * The first word alone has 35 letters and no space to break at, so it shows whether a label wraps,
 * truncates or pushes its neighbours out. It serves as menu label, message line, file name, tree
 * column, JSON value and header title.
 */
const german = "Rückengesundheitsförderungsprogramm für Schichtarbeiterinnen und Schichtarbeiter";
/**
 * Right-to-left text. In the people list it sits in elements with dir="auto", where the browser
 * takes the direction from the first strongly directional character, so Arabic and Latin rows can
 * share the same markup.
 */
const arabic = "عبد الرحمن بن خالد الفيصل";
/**
 * The encoding is needed twice over. A raw # in the colours or in url(#s) would start a URL
 * fragment and cut the image off, and raw double quotes would end the src attribute in which
 * sampleDocument places this string. Single quotes are not escaped by encodeURIComponent, so keep
 * them out of the SVG if the string is to go into a single-quoted attribute.
 */
const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#f6c88f"/><stop offset="1" stop-color="#d9788a"/></linearGradient></defs><path fill="url(#s)" d="M0 0h160v90H0z"/><circle cx="112" cy="44" r="13" fill="#fff3d6"/><path fill="#6a5578" d="m0 70 34-26 26 20 30-30 34 32 18-12 18 16v20H0z"/><path fill="#43385a" d="m0 82 40-14 46 12 40-10 34 8v12H0z"/></svg>',
)}`;

/**
 * Markdown with a heading, emphasis, an ordered list, a quote, a bare address and a wiki:
 * reference. The blank lines separate the blocks, and the lines start at column zero because
 * indentation inside a template literal becomes part of the text; four spaces would turn a
 * paragraph into a code block. The address holds an underscore, hyphens and a query, so link
 * detection and emphasis rules meet in one string. It is shown both with and without linkify.
 */
const story = `# Getting through the week

Start *small*: **ten minutes** of movement before lunch -- nothing more.

1. Put your shoes by the door
2. Walk to the corner and back

> The days I didn't want to go were the ones that counted.

More at https://example.com/morning_walks/first-steps?week=1 or in wiki:First steps|a1.`;

/**
 * One list for the menu sample, both action sheets and the options dialog, so an edit here shows
 * in all of them. The entries differ on purpose: plain, long and coloured, taking files, divider,
 * selected and read-only. Those without an id are the file entry, the divider and the read-only
 * line. The empty onDrop discards whatever is dropped.
 */
const rows: ActionMenuItem[] = [
  { id: "edit", label: "Edit dispatch", icon: "far fa-pen" },
  { id: "pin", label: german, icon: "far fa-thumbtack", color: "teal" },
  { label: "Add files", icon: "fa-paperclip", fileHandler: { onDrop: () => {} } },
  { label: "Share with", divider: true },
  { id: "team", label: "My team", icon: "far fa-users", selected: true },
  { label: "Only you can see this", icon: "far fa-lock", readonly: true },
];

/**
 * The id is both the React key and the avatar's id, so it must be unique; these differ only in
 * their first eight characters. The time is ready-made text and is not formatted. Leaving out
 * unread hides the badge, since undefined renders nothing, whereas a 0 would pass through the &&
 * and appear as a bare "0".
 */
const people = [
  {
    id: "00a1b2c3-51c4-4f0e-9d27-6b8e0a4c1f35",
    name: "Mira Okafor",
    line: "See you at the stairs at eight",
    time: "09:41",
    unread: 2,
  },
  { id: "4b1f09d2-51c4-4f0e-9d27-6b8e0a4c1f35", name: arabic, line: "شكراً جزيلاً، أراك غداً", time: "Tue" },
  {
    id: "7d33aa90-51c4-4f0e-9d27-6b8e0a4c1f35",
    name: "Maximiliane von Hohenstein-Wittgenstein",
    line: german,
    time: "3 Mar",
    unread: 12,
  },
];

/** Every shared component in its states: the place to look at them and to try them out. */
export default function ComponentGallery() {
  // Constants declared further down, such as tenThousand, can be used here because they are read
  // at render time, after the module has finished loading. In the carousel a card's scale is 1 -
  // |0.08 * (index + cursor)|: a sum of 0 gives full size, 1 gives 0.92 and -2 gives 0.84, so
  // cards shrink equally on both sides. The long list sits in a box of fixed height, 180 pixels,
  // to give it a bounded area to scroll in. The icon sample adds a few fixed names after those
  // from the table.
  return (
    <div className="gallery">
      <ScreenTitle label="Components" />
      <div className="gallery-columns">
        <Sample title="People">
          {people.map((person) => (
            <div key={person.id} className="gallery-person">
              <UserAvatar id={person.id} size={40} />
              <div className="gallery-text">
                <strong dir="auto">{person.name}</strong>
                <span dir="auto" className="text-muted">
                  {person.line}
                </span>
              </div>
              <div className="gallery-time text-muted">
                {person.time}
                {person.unread && <b>{person.unread}</b>}
              </div>
            </div>
          ))}
          <div className="gallery-line">
            {[20, 32, 48, 64].map((size) => (
              <UserAvatar key={size} id={AppContext.userId} size={size} profilePopup />
            ))}
            <UserAvatar size={48} />
          </div>
        </Sample>
        <Dialogs />
        <Sample title="Menu">
          <List component="div" disablePadding>
            <ActionMenuList buttons={rows} onDelete={() => {}} />
          </List>
          <MenuRow text="A menu row" icon="star" color="teal" onClick={() => {}} />
          <ActionsDropdown title="Actions" actions={[{ title: german, fn: () => {} }]} />
        </Sample>
        <Sample title="Editor header">
          <Headers />
        </Sample>
        <Sample title="Search">
          <Search />
        </Sample>
        <Sample title="Dates">
          <Dates />
        </Sample>
        <Sample title="Stored text">
          <RichTextView text={story} linkify allowSelect />
          <InlineMarkdownText text={"Inline **markdown**,\nand 1 < 2"} />
          <RichTextView text={arabic} />
        </Sample>
        <Sample title="Waiting, empty, failed">
          <ListSkeleton rows={2} />
          <LoadingSpinner sending circle size={28} />
          <LoadingSpinner sending />
          <ActivityBar active />
          <Empty icon="comments" title="No messages yet. Say hello!">
            <Button variant="contained">Write a message</Button>
          </Empty>
          <EmptyState messageId="files-view.no-files" icon="far fa-download" />
          <LoadFailed onRetry={() => {}} />
          <SaveFailed />
        </Sample>
        <Sample title="Files and pictures">
          <FileAttachmentRow name="Training plan.pdf" contentType="application/pdf" length={182_400} />
          <FileAttachmentRow
            name={`${german} (überarbeitete Fassung).docx`}
            length={5_480_000}
            onClick={() => {}}
            onDelete={() => {}}
          />
          <FileDropZone onDrop={() => {}} accept={["image/*", ".pdf"]} style={{ display: "block" }}>
            <div className="gallery-drop">Drop files here, or choose some</div>
          </FileDropZone>
          <div className="gallery-line">
            <ImagePreview url={picture} opts={{ square: true }} alt="Mountains" />
            <ImagePreview url={picture} round style={{ width: 64, height: 64 }} alt="Mountains" />
          </div>
          <MediaPlayer sources={["/static/audio/sound-gong.mp3"]} />
        </Sample>
        <PaleColors />
        <Sample title="Board">
          <Suspense>
            <DragSample />
          </Suspense>
        </Sample>
        <Sample title="Tree">
          <CheckTree
            mode="multiSelect"
            checked={["north"]}
            tree={[
              {
                id: "all",
                columns: ["All offices"],
                children: [
                  { id: "north", columns: ["North"] },
                  { id: "south", columns: [german] },
                ],
              },
              { id: "guests", columns: ["Guests"] },
            ]}
          />
        </Sample>
        <Sample title="JSON">
          <JsonTree data={{ name: german, days: [1, 2], address: { town: arabic, street: null } }} />
        </Sample>
        <Sample title="Pages of a list">
          <Pages />
        </Sample>
        <Sample title="Panel that scrolls">
          <FluidLayout height="140px">
            <BackCloseButton onBack={() => {}} />
            <RichTextView text={story} />
          </FluidLayout>
        </Sample>
        <Sample title="Map">
          <LocationMap location="Storgatan 1, Kalmar" height={160} />
        </Sample>
        <Sample title="Long list">
          <div style={{ height: 180 }}>
            <LongList
              items={tenThousand}
              renderItem={({ id }) => <div className="gallery-row">Row {id.toLocaleString("en")}</div>}
            />
          </div>
        </Sample>
      </div>
      <Sample title="Carousel">
        <CardCarousel
          count={5}
          width={220}
          height={150}
          label="Cards"
          renderCard={(index, card, cursor) => (
            <div
              className="gallery-card"
              style={{ transform: `scale(${1 - Math.abs(0.08 * (index + cursor))})` }}
            >
              Card {card + 1}
            </div>
          )}
        />
      </Sample>
      <Sample title="Days">
        <SwipeCarousel days renderCard={(_, day) => <div className="gallery-card">Day {day + 1}</div>} />
        <table style={{ width: "100%" }}>
          <WeekdayHeader />
        </table>
      </Sample>
      <Sample title="Text editor">
        <RichTextEditor id="sample" display={sampleDocument} height={320} onChange={() => {}} />
      </Sample>
      <Sample title="Code editor">
        <CodeEditor seed='{"kind":"page","rows":[1,2]}' hash="sample" language="json" height={160} />
      </Sample>
      <Sample title="Icons">
        <div className="gallery-icons">
          {IconColorTable.Instance.iconNames().map((name) => (
            <span key={name} title={name}>
              <Icon icon={name} />
            </span>
          ))}
          {["fal fa-rocket-launch", "far fa-map-marker-slash", "flaticon-yoga-mat", "far fa-nowhere"].map(
            (name) => (
              <span key={name} title={name}>
                <Icon icon={name} />
              </span>
            ),
          )}
          <Icon icon="far fa-users exponent-lock" exponent />
          <Icon icon="tamburo" />
        </div>
      </Sample>
      <Sample title="Colours">
        <div className="gallery-icons">
          {IconColorTable.Instance.colorNames().map((name) => (
            <span key={name} title={name}>
              <ColorSwatch color={name} size={20} />
            </span>
          ))}
          <ColorSwatch alwaysShow size={20} />
        </div>
      </Sample>
      <Suspense fallback={<ListSkeleton shape="card" />}>
        <FormGallery />
        <FilesGallery />
      </Suspense>
    </div>
  );
}

/**
 * Ids run from 1 to 10000, shown as "Row 1" up to "Row 10,000". Built once at module level, so the
 * list receives the same array on each render.
 */
const tenThousand = Array.from({ length: 10_000 }, (_, index) => ({ id: index + 1 }));

/**
 * Built while the module loads, so it must stay below picture; above it, reading the constant
 * would throw. The encoded picture contains no double quotes and therefore fits in the src
 * attribute as it is.
 */
const sampleDocument = `<h2>Week one</h2><p>Write <strong>freely</strong>; pictures can be <em>placed</em> and resized.</p><ul><li>Breathe</li><li>Move</li></ul><hr><p><img src="${picture}" width="160" alt="Mountains"></p>`;

/**
 * Frame shared by the samples. The title is used twice: as the visible heading and as the
 * section's accessible name, which lets assistive technology list the section as a region.
 */
function Sample({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="gallery-sample" aria-label={title}>
      <h2>{title}</h2>
      {children}
    </section>
  );
}

function Pages() {
  // The setter is handed straight to the bar, so whatever value the bar reports becomes the next
  // index. With 50 entries at 8 a page there are six full pages, 48 entries, and a seventh holding
  // the last 2.
  const [index, setIndex] = useState(0);
  return <PaginationBar index={index} total={50} pageSize={8} onClick={setIndex} />;
}

function Headers() {
  // The ref keeps the first Stopwatch while the component is mounted, so the second header and the
  // button below work on the same object. Toggling it sets no state here, so the click does not
  // render Headers again; a running time display has to come from the header itself.
  const timer = useRef(new Stopwatch());
  return (
    <>
      <EditorHeader title="New dispatch" confirm close={() => {}} onSave={() => {}} />
      <EditorHeader
        arrow
        pristine
        title={german}
        close={() => {}}
        onSave={() => {}}
        timer={timer.current}
        actions={[{ title: "Duplicate", icon: "far fa-copy" }]}
      />
      <Button onClick={() => timer.current.toggle()}>Start or pause the timer</Button>
      <DialogTitleBar title="Notification" icon={<FaIcon icon="bell" />} close={() => {}} />
    </>
  );
}

function Search() {
  // Starts filled so that the field is seen with text in it. The type admits undefined so that the
  // input can report a cleared filter. The found count passed below is a fixed 3 and does not
  // follow what is typed.
  const [filter, setFilter] = useState<string | undefined>("stairs");
  // Feeds only the switcher itself; choosing a mode does not resize anything else in the gallery.
  const [mode, setMode] = useState<DeviceMode>("desktop");
  return (
    <>
      <SearchInput filter={filter} change={setFilter} found={3} />
      <div className="gallery-line">
        <DeviceModeSwitcher mode={mode} onChange={setMode} />
      </div>
    </>
  );
}

function Dates() {
  // The function form reads the clock once, on mount. The controls below share this one date, so
  // moving it in any navigator or in the picker moves the others along.
  const [date, setDate] = useState(() => dayjs());
  // State holds a dayjs object, while the picker reports text and DateText is given text. Hence
  // dayjs(text) on the way in and machineFormat(date) on the way out; keep both conversions if the
  // state type changes hands.
  return (
    <>
      <DateNavigator date={date} change={setDate} />
      <DateNavigator date={date} change={setDate} duration="week" alignDate="week" format="week" />
      <DateNavigator asTitle date={date} change={setDate} switcher={<Button>Week</Button>} />
      <div className="gallery-line">
        <DatePickerButton showToday date={date} onChange={(text) => setDate(dayjs(text))} />
        <DateText className="text-muted" date={machineFormat(date)} format="fromNow" />
      </div>
    </>
  );
}

/**
 * Names the one overlay that is open. A single value instead of a flag for each means two can
 * never be open together.
 */
type Opened = "sheet" | "bottom" | "dialog" | "prompt" | "options";

/**
 * Each button stores its name, and each overlay compares that name with its own to decide whether
 * to show.
 */
function Dialogs() {
  const [opened, setOpened] = useState<Opened>();
  // Undefined means nothing is open. It also serves as the save handler, so saving in the dialog
  // or the link prompt just closes it and the entered value is dropped.
  const close = () => setOpened(undefined);
  // Shared by both sheets, which differ only in the bottom flag, so the two placements can be
  // compared with equal content.
  const opts = { title: "Dispatch", cancelButton: "Cancel", buttons: rows };
  // The tuple type is needed: without it the pairs would be inferred as string arrays, and name
  // would no longer be accepted by setOpened. The array order is the order of the buttons.
  const openers: [Opened, string][] = [
    ["dialog", "Dialog"],
    ["sheet", "Action sheet"],
    ["bottom", "Bottom sheet"],
    ["options", "Options"],
    ["prompt", "Link prompt"],
  ];
  // The link prompt is mounted only while open, so it starts afresh each time. The other overlays
  // stay mounted and are told through a prop whether to show.
  return (
    <Sample title="Dialogs">
      <div className="gallery-line">
        {openers.map(([name, label]) => (
          <Button key={name} variant="outlined" onClick={() => setOpened(name)}>
            {label}
          </Button>
        ))}
      </div>
      <ResponsiveDialog open={opened === "dialog"} close={close} title="Profile" onSave={close} confirm>
        <div style={{ padding: 24 }}>
          <RichTextView text={story} linkify />
        </div>
      </ResponsiveDialog>
      <ActionSheet show={opened === "sheet"} close={close} opts={opts} variant="slider" />
      <ActionSheet show={opened === "bottom"} close={close} opts={opts} variant="slider" bottom />
      <OptionsDialog show={opened === "options"} close={close}>
        <List component="div">
          <ActionMenuList buttons={rows} />
        </List>
      </OptionsDialog>
      {opened === "prompt" && <LinkPromptDialog cycle="link" onSave={close} onCancel={close} />}
    </Sample>
  );
}

/** Colours that an organisation really chose. */
function PaleColors() {
  // Created once on mount, so the provider keeps getting the same theme object and its consumers
  // are not updated without need. The slot must already be filled when this first renders, and a
  // later change to it is not picked up until the component mounts again.
  const [theme] = useState(() => themeSlot.value.createTheme("#F7E27C", "#BFE9D6"));
  // The provider wraps only this sample, so the pale theme does not reach the rest of the page.
  // Light colours put contrast to the test: text on a filled button, and coloured text or outlines
  // on the page background.
  return (
    <ThemeProvider theme={theme}>
      <Sample title="With pale org colours">
        <div className="gallery-line">
          <Button variant="contained">Main action</Button>
          <Button variant="outlined">Other</Button>
          <Button color="secondary">Secondary</Button>
        </div>
        <EditorHeader title="Editor" close={() => {}} onSave={() => {}} />
        <LoadingSpinner sending />
        <BorderedBox left color="teal" style={{ borderLeft: "4px solid", padding: 12 }}>
          A box with a coloured edge
        </BorderedBox>
      </Sample>
    </ThemeProvider>
  );
}
