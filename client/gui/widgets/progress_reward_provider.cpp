#include "engine/assets/data_asset.h"

namespace qs::widgets {

// The content has assets of this type, but they hold no data.
class ProgressRewardProvider final : public DataAsset {};

}  // namespace qs::widgets

template class qs::KnownData<qs::widgets::ProgressRewardProvider>;
