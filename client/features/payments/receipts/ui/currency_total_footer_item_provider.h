#pragma once

#include <string_view>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::payments {

// Creates the text for the total amount at the end of a receipt.
class CurrencyTotalFooterItemProvider final : public DataAsset {
 public:
  TemplateRef<Text> CoinsTemplate{"_coinsTemplate"};
  TemplateRef<Text> GemsTemplate{"_gemsTemplate"};
  TemplateRef<Text> DiamondsTemplate{"_diamondsTemplate"};

  // Returns null for a currency without a template.
  Text* CreateCurrencyTotalFooterItem(std::string_view currency, GameObject& parent) const;
};

}  // namespace qs::payments
