#pragma once

#include "client/features/rewards/popups/uncollected_orbs_top_bar_view.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::starscapes {

// The orbs button of the star map's top bar, before and after the top bar's redesign.
class TopBarUncollectedOrbsWidgetProvider final : public DataAsset {
 public:
  const TemplateRef<rewards::UncollectedOrbsTopBarView>& GetWidgetTemplate(bool isNew) const {
    return isNew ? _newTemplate : _oldTemplate;
  }

 private:
  TemplateRef<rewards::UncollectedOrbsTopBarView> _oldTemplate{"OldUncollectedOrbsWidgetTemplate"};
  TemplateRef<rewards::UncollectedOrbsTopBarView> _newTemplate{"NewUncollectedOrbsWidgetTemplate"};
};

}  // namespace qs::starscapes
