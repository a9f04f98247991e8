import type { ProfileRecord } from "../../core/server/ProfileService";

export type FormStepProps = {
  profile: ProfileRecord;
  /** `required` lists what the step needs before one can go on. */
  onChange: (path: string, value: unknown, required?: readonly string[]) => void;
  validate: (required: readonly string[]) => void;
};
