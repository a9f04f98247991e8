import { Box } from "@mui/material";
import LaterPart from "../../ui/later/LaterPart";
import HomeButton from "./HomeButton";

/** A screen that this version lacks. It shows a way out, as the shell leaves some of these screens without its bar. */
export default function LaterScreen({ title }: { title: string }) {
  return (
    <Box sx={{ textAlign: "center", py: 4 }}>
      <LaterPart name={title} />
      <HomeButton />
    </Box>
  );
}
