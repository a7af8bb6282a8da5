#pragma once

namespace qs::rewards {

// The client leaves the slot of UncollectedAdsRewardsHandler empty until its popup is built. This function fills it for
// the rest of the test program. Move its row into rewards_installer.cpp together with the popup.
void FillAdsHandlerSlot();

}  // namespace qs::rewards
