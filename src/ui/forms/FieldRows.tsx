import { styled } from "@mui/material";

const gap = 8;
const share = (percent: number) => ({
  flex: `1 1 calc(${percent}% - ${gap}px)`,
  maxWidth: `${percent}%`,
});

/** Fields below each other. Those that are described as a share of the width ("w25") stand side by side. */
const FieldRows = styled("div")({
  display: "flex",
  flexWrap: "wrap",
  gap: `12px ${gap}px`,
  "& > *": { flex: "1 1 100%", minWidth: 0, boxSizing: "border-box" },
  // A time of day still has room in it on a phone.
  "& > .w25": { ...share(25), minWidth: "8.5rem" },
  "& > .w33": share(33.3),
  "& > .w50": share(50),
  "& > .w66": share(66.6),
  "& > .w75": share(75),
});

export default FieldRows;
