/** The gender in a profile. */
export const Gender = {
  Male: "male",
  Female: "female",
  Other: "other",
} as const;

type Described = { gender?: string | null; genderDetail?: string | null };

/** The description goes with the choice that asks for it: nobody sends what no field shows. */
export const withoutHiddenDetail = ({ gender, genderDetail }: Described): Pick<Described, "genderDetail"> =>
  gender === Gender.Other || !genderDetail ? {} : { genderDetail: null };
