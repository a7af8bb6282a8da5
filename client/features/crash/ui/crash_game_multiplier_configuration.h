#pragma once

#include <string>

#include "client/features/crash/ui/crash_game_result_view.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::crash {

struct CrashGameMultiplierItem {
  Setting<float> MinMultiplierLevel{"MinMultiplierLevel"};
  TemplateRef<CrashGameResultView> ResultTemplate{"CrashGameResultTemplate"};
};

struct CrashGameMultiplierLabelItem {
  Setting<float> MinMultiplierLevel{"MinMultiplierLevel"};
  Setting<float> MaxMultiplierLevel{"MaxMultiplierLevel"};
  Setting<std::string> MultiplierLabel{"MultiplierLabel"};  // may be empty
};

// How low and high multipliers look. The lists are in ascending order.
class CrashGameMultiplierConfiguration final : public DataAsset {
 public:
  TemplateRef<CrashGameResultView> NextResultTemplate{"NextResultTemplate"};
  TemplateRef<CrashGameResultView> EmptyTemplate{"EmptyTemplate"};
  RecordList<CrashGameMultiplierItem> Items{"MultiplierItems"};
  RecordList<CrashGameMultiplierLabelItem> Labels{"MultiplierLabelItems"};

  // The last item that begins below the multiplier, or the first one.
  template <class Item>
  static Item& ItemFor(float multiplier, const RecordList<Item>& items) {
    Item* found = &items[0];
    for (const auto& each : items) {
      if (each->MinMultiplierLevel < multiplier) found = each.get();
    }
    return *found;
  }
};

}  // namespace qs::crash
