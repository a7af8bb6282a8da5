#include "engine/assets/data_asset.h"

namespace qs::widgets {

// Content has assets of this kind, with nothing in them.
class ProgressRewardProvider final : public DataAsset {};

}  // namespace qs::widgets

template class qs::KnownData<qs::widgets::ProgressRewardProvider>;
