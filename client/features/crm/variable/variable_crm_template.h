#pragma once

#include <string>
#include <string_view>

#include "client/features/crm/variable/variable_crm_store_product.h"
#include "client/features/crm/variable/variable_crm_tiles.h"
#include "engine/assets/data_asset.h"

namespace qs::crm {

// Lies over the image of a variable CRM. It has a tile for each product.
class VariableCrmTemplate final : public Component {
 public:
  Event<int> TriggerPurchase;  // with the position of the product

  RefList<VariableCatalogCrmTileView> Tiles{"Tiles"};

  // Call it once.
  void Initialise(const VariableCrmStoreProducts& products);
  // Whether a tile shows an orb.
  bool ContainsBundles() const;
  // Makes the template as wide as the image. The layout group contains both.
  void ScaleForImageContainer(const RectTransform& imageContainer, RectTransform& layoutGroup);

 private:
  void OnPurchaseTriggered(int index) { TriggerPurchase(index); }
};

// The templates that the backend can choose from.
class VariableCrmTemplateProvider final : public DataAsset {
 public:
  struct TemplateData {
    TemplateRef<VariableCrmTemplate> Template{"template"};
    Setting<std::string> CrmInternalName{"crmInternalName"};
  };
  RecordList<TemplateData> Templates{"_templates"};

  // Null if there is no template for the CRMs with this internal name.
  const VariableCrmTemplate* GetTemplate(std::string_view crmInternalName) const;
};

// The two texts about purchases. One also explains the bonus that some products bring.
struct VariableCrmDisclaimers {
  static void Show(const VariableCrmStoreProducts& products, GameObject& plain, GameObject& withBonusReady);
};

}  // namespace qs::crm
