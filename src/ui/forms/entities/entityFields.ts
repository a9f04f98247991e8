export { default as GroupsField } from "./GroupsField";
export { default as LayoutPreviewField } from "./LayoutPreviewField";
export { default as LayoutsField } from "./LayoutsField";
export { default as OrgsField } from "./OrgsField";
export { default as ProgramKindsField } from "./ProgramKindsField";
export { default as ScriptListField } from "./ScriptListField";
export { default as SwimlanesField } from "./SwimlanesField";
export { default as TrackersField } from "./TrackersField";
