#pragma once

namespace qs::bonuses {

// The client leaves these handler slots empty until the claim popups are built. This function fills them for the rest
// of the test program. Move its rows into bonuses_installer.cpp together with the popups.
void FillClaimHandlerSlots();

}  // namespace qs::bonuses
