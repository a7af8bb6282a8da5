#pragma once

namespace qs::zarnel {

// The client leaves these handler slots empty until their popups are built. This function fills them for the rest
// of the test program. Move its rows into zarnel_installer.cpp together with the popups.
void FillStrikesHandlerSlots();

}  // namespace qs::zarnel
