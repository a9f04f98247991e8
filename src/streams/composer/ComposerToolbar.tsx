/*
 * Draws a row of tools from one of two tables, for phones or for the web. Each tool is a function
 * that gets the bar's props and returns a button from ComposerButtons. Files go to the upload
 * coordinator in `drop`, whereas the switch between heading and text goes over the event bus to
 * the editor with the given id.
 */
import { type MouseEvent, type ReactNode, useState } from "react";
import type { UploadCoordinator } from "../../core/files/UploadCoordinator";
import { Keyboard } from "../../core/start/Keyboard";
import { EventBus } from "../../core/support/events/EventBus";
import { Platform } from "../../core/support/platform/Platform";
import { DispatchEditorFeature } from "../editor/DispatchEditorOptions";
import { ComposerButtons } from "./ComposerButtons";
import { ComposerIcon } from "./ComposerIcon";

type ComposerToolbarProps = {
  /** What the pickers hand their files to. */
  drop: UploadCoordinator;
  /** Which of the open editors the bar belongs to. */
  editorId: string;
  /** Leaves out what is about text. */
  mediaOnly?: boolean;
};

/**
 * Tools are called, not rendered as components, so they must not use hooks: mediaOnly can change
 * how many of them run.
 */
type Tool = (props: ComposerToolbarProps) => ReactNode;
const { button, dragDrop, gifButton, keyboardState } = ComposerButtons;
const feature = DispatchEditorFeature;

/**
 * mediaOnly finds this tool by identity, so both tables have to hold this very function.
 */
const format: Tool = ({ editorId }) =>
  button(ComposerIcon.Font, (event: MouseEvent) => {
    event.stopPropagation();
    event.preventDefault();
    EventBus.send(EventBus.BlockToggleText, editorId);
  });
const attachment: Tool = ({ drop }) => dragDrop(ComposerIcon.Plus, drop);

/** From left to right. */
const phoneTools: [string, Tool][] = [
  [feature.formatToggle, format],
  [feature.Camera, ({ drop }) => button(ComposerIcon.Camera, drop.camera)],
  [feature.Video, ({ drop }) => button(ComposerIcon.Video, drop.video)],
  [feature.Images, ({ drop }) => button(ComposerIcon.Library, drop.library)],
  [feature.Gif, ({ drop }) => gifButton(drop)],
  [feature.Attachment, attachment],
  [feature.Keyboard, () => keyboardState(() => Keyboard.closeKeyboard())],
];
const webTools: [string, Tool][] = [
  [feature.formatToggle, format],
  [feature.Images, ({ drop }) => dragDrop(ComposerIcon.Library, drop)],
  [feature.Attachment, attachment],
];

/** What can be put into a dispatch, in one row under its text. */
export default function ComposerToolbar(props: ComposerToolbarProps) {
  // The platform is asked once, when the bar appears, and the row keeps its tools from then on.
  const [{ tools, flex }] = useState(() =>
    Platform.isMobile
      ? { tools: phoneTools, flex: ComposerButtons.flexMobile }
      : { tools: webTools, flex: ComposerButtons.flexWeb },
  );
  return (
    <div role="toolbar" style={{ display: "flex", height: 42, lineHeight: "30px" }}>
      {tools
        .filter(([, tool]) => !(props.mediaOnly && tool === format))
        .map(([key, tool]) => (
          <div key={key} style={{ flex }}>
            {tool(props)}
          </div>
        ))}
    </div>
  );
}
