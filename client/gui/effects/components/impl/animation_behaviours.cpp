/*
 * Instantiates KnownComponent for the concrete animation components, whose behaviour comes
 * entirely from the template in the header.
 */
#include "client/gui/effects/components/animation_behaviours.h"

template class qs::KnownComponent<qs::effects::DailyWheelAnimation>;
template class qs::KnownComponent<qs::effects::LevelUpAnimation>;
template class qs::KnownComponent<qs::effects::MTJJackpotWinAnimation>;
template class qs::KnownComponent<qs::effects::MTJTapToSpinAnimation>;
template class qs::KnownComponent<qs::effects::SettingsAnimation>;
