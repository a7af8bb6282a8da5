#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"

template class qs::KnownComponent<qs::lobby::BottomBarFeatureButtonWithTimer>;
template class qs::KnownComponent<qs::lobby::ZarnelStrikeBottomBarFeatureButton>;
template class qs::KnownComponent<qs::lobby::CollectablesBottomBarFeatureButton>;

namespace qs::lobby {
namespace {

// The comma expression runs the call during static initialization; the constant itself is always
// true.
const bool kButtonStandsIn =
    (ComponentType::UseStandIn<BottomBarFeatureButtonBase, GeneralBottomBarFeatureButton>(), true);

}  // namespace
}  // namespace qs::lobby
