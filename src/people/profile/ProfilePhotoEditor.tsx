import { Alert, Button, LinearProgress, Slider } from "@mui/material";
import { type MouseEvent, type PointerEvent, type Ref, useImperativeHandle, useRef, useState } from "react";
import Cropper from "react-easy-crop";
import { FormattedMessage, useIntl } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import FileDropZone from "../../ui/files/FileDropZone";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import SaveFailed from "../../ui/notices/SaveFailed";
import { drawPicture, type PictureFrame } from "./drawPicture";
import { ProfilePhotoPlaceholder } from "./ProfilePhotoPlaceholder";
import { saveProfilePicture } from "./saveProfilePicture";
import { useEditedPicture } from "./useEditedPicture";
import "./photo.css";

type ProfilePhotoEditorProps = {
  /** Whose picture; one's own when not given. */
  id?: string;
  /** Called when there is nothing more to do here. */
  close: () => void;
  wizard?: boolean;
  ref?: Ref<PhotoEditorHandle>;
};

/** For a screen with buttons of its own that lead away from the editor. */
export type PhotoEditorHandle = {
  /** Stores what was changed. Answers false, and says why, when that failed. */
  store: () => Promise<boolean>;
};

const frameSize = { width: 256, height: 256 };
/** A finger that moved further than this dragged the picture and wants no other one. */
const tapDistance = 6;

/** Picks, turns and crops a profile picture. */
export default function ProfilePhotoEditor({ id, close, wizard = false, ref }: ProfilePhotoEditorProps) {
  const userId = id || AppContext.userId;
  const { image, stored, isLoading, pick } = useEditedPicture(userId);
  const [crop, setCrop] = useState({ x: 0, y: 0 });
  const [zoom, setZoom] = useState(1);
  const [rotation, setRotation] = useState(0);
  const [isDirty, setDirty] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const [problem, setProblem] = useState<"file" | { failure: unknown }>();
  const frame = useRef<PictureFrame["area"]>(undefined);
  /** A large photo takes a while to be read. */
  const reading = useRef<Promise<string | undefined>>(undefined);
  const pressedAt = useRef({ x: 0, y: 0 });
  const { formatMessage } = useIntl();
  const isBusy = isLoading || isSaving;

  const drop = async ([file]: File[]) => {
    // A file of another kind is turned away before it gets here.
    if (!file) return setProblem("file");
    const picked = pick(file);
    reading.current = picked;
    const isPicture = await picked;
    if (reading.current !== picked) return;
    reading.current = undefined;
    if (!isPicture) return setProblem("file");
    frame.current = undefined;
    setProblem(undefined);
    setRotation(0);
    setCrop({ x: 0, y: 0 });
    setDirty(true);
  };
  const store = async () => {
    const { current: picked } = reading;
    if (isSaving) return false;
    if (!picked && !(isDirty && image)) return true;
    setSaving(true);
    setProblem(undefined);
    try {
      const address = picked ? await picked : image;
      if (!address) return false;
      const place = picked ? { rotation: 0 } : { rotation, area: frame.current };
      await saveProfilePicture(userId, await drawPicture(address, place));
      setDirty(false);
      return true;
    } catch (failure) {
      setProblem({ failure });
      return false;
    } finally {
      setSaving(false);
    }
  };
  const save = async () => {
    if (await store()) close();
  };
  useImperativeHandle(ref, () => ({ store }));

  const press = (event: PointerEvent) => {
    pressedAt.current = { x: event.clientX, y: event.clientY };
  };
  const ignoreDrag = (event: MouseEvent) => {
    const { x, y } = pressedAt.current;
    // A press of a key has no place.
    if (event.detail === 0) return;
    if (Math.hypot(event.clientX - x, event.clientY - y) > tapDistance) event.stopPropagation();
  };

  const saveButton = (
    <Button variant="contained" disabled={isBusy || !isDirty} onClick={save}>
      <FormattedMessage id="button.save" defaultMessage="Save" />
    </Button>
  );
  const turnButton = (
    <Button
      color={wizard ? "secondary" : "inherit"}
      disabled={isBusy || !image}
      aria-label={formatMessage({ id: "profile.turn", defaultMessage: "Turn the picture" })}
      onClick={() => {
        setRotation((rotation + 90) % 360);
        setDirty(true);
      }}
    >
      <i aria-hidden className="far fa-redo" />
    </Button>
  );
  return (
    <div className="photo-editor">
      <div className="photo-progress">{isBusy && <LinearProgress color="secondary" />}</div>
      <div className="photo-choice" onPointerDownCapture={press} onClickCapture={ignoreDrag}>
        <FileDropZone onDrop={drop} accept="image/*" style={{ display: "block" }}>
          <div className="photo-frame">
            {!isLoading && (
              <Cropper
                image={image ?? ProfilePhotoPlaceholder}
                crop={crop}
                zoom={zoom}
                rotation={rotation}
                minZoom={0.5}
                maxZoom={3}
                aspect={1}
                cropShape="round"
                cropSize={frameSize}
                objectFit="cover"
                showGrid={false}
                // A picture smaller than the frame can lie anywhere in it.
                restrictPosition={zoom >= 1}
                zoomWithScroll={false}
                onCropChange={(next) => {
                  if (next.x === crop.x && next.y === crop.y) return;
                  setCrop(next);
                  setDirty(image !== undefined);
                }}
                // Two fingers, as in every other photo on a phone.
                onZoomChange={(next) => {
                  setZoom(next);
                  setDirty(image !== undefined);
                }}
                onCropAreaChange={(_percent, area) => {
                  frame.current = area;
                }}
                style={{ cropAreaStyle: { border: 0, color: "rgba(255, 255, 255, 0.6)" } }}
              />
            )}
          </div>
          <div className="photo-hint">
            <FormattedMessage id="profile.tap-to-change" defaultMessage="Tap to change" />
          </div>
        </FileDropZone>
      </div>
      <Slider
        className="photo-zoom"
        classes={{ thumb: "sliderColor" }}
        aria-label={formatMessage({ id: "profile.zoom", defaultMessage: "Size of the picture" })}
        min={0.5}
        max={3}
        step={0.1}
        value={zoom}
        disabled={isBusy || !image}
        onChange={(_event, value) => {
          setZoom(value as number);
          setDirty(true);
        }}
      />
      {!image && <IncompleteNote {...stored} />}
      {typeof problem === "object" && <SaveFailed failure={problem.failure} />}
      {problem === "file" && (
        <Alert severity="error">
          <FormattedMessage
            id="profile.no-picture"
            defaultMessage="This file can't be shown as a picture. Please choose another one."
          />
        </Alert>
      )}
      {wizard ? (
        <div className="photo-buttons photo-buttons-end">
          {typeof problem === "object" && (
            <Button color="secondary" onClick={close}>
              <FormattedMessage id="button.skip" defaultMessage="Skip" />
            </Button>
          )}
          {isDirty && saveButton}
          {turnButton}
        </div>
      ) : (
        <div className="photo-buttons">
          {saveButton}
          <Button color="secondary" disabled={isBusy} onClick={close}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
          {turnButton}
        </div>
      )}
    </div>
  );
}
