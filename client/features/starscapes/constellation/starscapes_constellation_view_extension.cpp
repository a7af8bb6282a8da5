/*
 * Sets up the extension types for the component system.
 */
#include "client/features/starscapes/constellation/starscapes_constellation_view_extension.h"

template class qs::KnownComponent<qs::starscapes::StarscapesConstellationViewRewardListExtension>;

namespace qs::starscapes {
namespace {

// The comma operator runs UseStandIn for its effect while static variables are initialised, and
// the constant itself is just true.
const bool kProgressBarStandsIn =
    (ComponentType::UseStandIn<StarscapesConstellationViewExtension, StarscapesConstellationViewProgressBarExtension>(),
     true);

}  // namespace
}  // namespace qs::starscapes
