#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_catalog_view.h"
#include "client/features/inbox/screens/ui/crm_inbox_general_view.h"
#include "client/features/inbox/screens/ui/crm_inbox_reward_view.h"
#include "client/features/inbox/screens/ui/crm_inbox_variable_catalog_view.h"
#include "engine/assets/data_asset.h"

namespace qs::inbox {

// The views in which the menu and the popup show an item.
class CrmInboxSubViewProvider final : public DataAsset {
 public:
  TemplateRef<CrmInboxCatalogView> CatalogTemplate{"_crmInboxCatalogViewTemplate"};
  TemplateRef<CrmInboxRewardView> RewardTemplate{"_crmInboxRewardViewTemplate"};
  TemplateRef<CrmInboxGeneralView> GeneralTemplate{"_crmInboxGeneralViewTemplate"};
  TemplateRef<CrmInboxVariableCatalogView> VariableCatalogTemplate{"_crmInboxVariableCatalogTemplate"};

  // Returns null for an item that is only a picture.
  CrmInboxSubView* CreateCrmInboxSubview(const ICrmInboxItem& item, GameObject& parent) const;
};

}  // namespace qs::inbox
