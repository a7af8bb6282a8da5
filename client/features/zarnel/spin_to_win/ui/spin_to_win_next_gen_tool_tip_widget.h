#pragma once

#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tooltip_item_config.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// Near the bet of a game: what a spin at this bet can win.
class SpinToWinNextGenToolTipWidget final : public views::SubView {
 public:
  Ref<widgets::AutoHideOnTimeOut> AutoHide{"_autoHideTooltipComponent"};
  Asset<SpinToWinNextGenTooltipItemConfig> TooltipConfig{"_tooltipConfig"};
  Ref<GameObject> ItemContainer{"_tooltipParentContainer"};
  Ref<GameObject> Tooltip{"_tooltipParent"};
  Ref<Button> InfoButton{"_infoButton"};

  // Creates the parts of the tooltip, and shows it if there are any.
  void ConfigureTooltips(const ISpinToWinNextGenModel::Tooltips& tooltips, std::int64_t bet,
                         const std::vector<std::int64_t>& allBets);
  void ShowToolTip(std::int64_t bet);
  void HideToolTip();

 private:
  void Show();

  std::vector<Handle<SpinToWinNextGenTooltipBaseItem>> _items;
};

}  // namespace qs::zarnel
