/*
 * Explicitly instantiates KnownData and KnownComponent for the non-linear sector's types, so that
 * their member definitions are emitted with this source file.
 */
#include "client/features/starscapes/sector/sector_styles.h"

#include "client/features/starscapes/sector/starscapes_non_linear_view.h"

template class qs::KnownData<qs::starscapes::StarscapesNonLinearSectorProvider>;
template class qs::KnownComponent<qs::starscapes::PastConstellationsTimerProperties>;
template class qs::KnownComponent<qs::starscapes::StarscapesNonLinearPresenter>;
template class qs::KnownComponent<qs::starscapes::StarscapesNonLinearView>;
