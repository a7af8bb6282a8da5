#pragma once

#include <deque>
#include <vector>

#include "client/features/crash/ui/crash_game_multiplier_configuration.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/line_layout_group.h"

namespace qs::crash {

// The results of the last rounds, the oldest first. It ends with a question mark while a round runs.
class CrashGamePreviousResultListView final : public Component {
 public:
  static constexpr const char* DefaultResultValue = "?";

  Asset<CrashGameMultiplierConfiguration> Configuration{"_multiplierConfiguration"};
  Ref<HorizontalLayoutGroup> Container{"_container"};

  void Initialize(const std::vector<float>& results, int maxResultCount, float grandMultiplier);
  // Does nothing if the last one still has no result.
  void CreateNextResultView();
  void SetNextResult(float multiplier);

 private:
  CrashGameResultView& Append(const TemplateRef<CrashGameResultView>& original);
  void CreateNewResult(float multiplier);

  int _maxResultCount = 0;
  float _grandMultiplier = 0;
  std::deque<Handle<CrashGameResultView>> _results;
  Handle<CrashGameResultView> _next;  // null between a round's end and the next countdown
};

}  // namespace qs::crash
