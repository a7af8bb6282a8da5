/*
 * Holds the two templates of the bar, old and redesigned, and hands out the one that a flag
 * selects, without creating a bar.
 */
#pragma once

#include "client/features/topbar/ui/top_bar_view.h"
#include "engine/assets/data_asset.h"

namespace qs::topbar {

class TopBarViewProvider final : public DataAsset {
 public:
  TemplateRef<TopBarView> OldTopBarTemplate{"OldTopBarTemplate"};
  TemplateRef<TopBarView> NewTopBarTemplate{"NewTopBarTemplate"};

  const TemplateRef<TopBarView>& GetTopBarTemplate(bool isNew) const {
    return isNew ? NewTopBarTemplate : OldTopBarTemplate;
  }
};

}  // namespace qs::topbar
