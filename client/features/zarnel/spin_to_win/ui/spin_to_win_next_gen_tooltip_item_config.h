#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "api/event_settings_tooltip/forward.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::zarnel {

// Shows one kind of reward in the tooltip.
class SpinToWinNextGenTooltipBaseItem : public Component {
 public:
  Setting<std::string> TooltipType{"_tooltipType"};  // the event subtype of the settings that it shows

  virtual void ConfigureTooltip(api::event_settings_tooltip::IEventSettingTooltip& tooltip, std::int64_t bet,
                                const std::vector<std::int64_t>& allBets) = 0;
  virtual void UpdateBet(std::int64_t bet) = 0;
};

class SpinToWinNextGenTooltipItemConfig final : public DataAsset {
 public:
  FieldList<TemplateRef<SpinToWinNextGenTooltipBaseItem>> TooltipItems{"_tooltipItems"};

  // Returns null if there is none for this event subtype.
  const TemplateRef<SpinToWinNextGenTooltipBaseItem>* GetTooltipItem(const std::string& eventSubtype) const;
};

}  // namespace qs::zarnel
