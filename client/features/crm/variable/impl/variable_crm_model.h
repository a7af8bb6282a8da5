/*
 * Declares the model that decides whether the offer of a variable CRM can be shown and opens its
 * popup. ShowCrm is the way in; Open does the slow part, loading the sprite sheet and the catalogs
 * before the view appears. What cannot be shown is given up instead, and onShow runs then too, so
 * that the caller's loading panel goes away. Reset also ends an opening that is still under way.
 */
#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/container.h"
#include "base/token_source_utils.h"
#include "client/core/wiring/model.h"
#include "client/features/crm/variable/variable_crm_products.h"
#include "client/features/crm/variable_crm_model.h"

namespace qs::app {
class IABTestModel;
class IFeatureFlagsModel;
class IUIStateModel;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::payments {
class IPaymentsService;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::crm {

class ICloseCrmOnFailureCommand;
class ICrmItem;
class VariableCrmTemplateProvider;

class VariableCrmModel final : public Model, public IVariableCrmModel, public IVariableCrmProducts {
 public:
  using Interfaces = TypeList<IVariableCrmModel, IVariableCrmProducts>;

  static constexpr const char* TemplateProviderPath = "VariableCrmTemplateProvider";
  static constexpr const char* SpriteSheetPath = "VariableCrm";  // with the pictures of all templates
  static constexpr const char* LocalPricingFeatureFlag = "feature_variable_crm_local_pricing";

  // Only a Reset, so Reset must also work on a model that has not run yet.
  void Initialize() override { Reset(); }
  void Reset() override;

  void ShowCrm(std::shared_ptr<ICrmPayload> payload, Action onShow) override;

  std::optional<VariableCrmStoreProducts> TryGetCrmStoreProducts(const api::crm::ICrm& crm) override;
  // The feature flag alone is not enough: the player must also be in the experiment of the same
  // name, and not in its "disabled" group.
  bool IsLocalPricingEnabled() const override;
  // Adds the store's price but keeps the offer's own amounts, even if the shop sells a product
  // with the same id.
  Task<VariableCrmStoreProducts> LoadLocalPrices(VariableCrmStoreProducts products, CancellationToken token) override;

 private:
  bool HasTemplate(const std::string& crmInternalName);
  void Report(const errors::CataloguedError& error, std::string message);
  void GiveUp(const ICrmPayload& crm, const Action& onShow);

  bool CanPopupsBeShown() const;
  // Loads what the popup needs, then opens it.
  Task<> Open(std::shared_ptr<ICrmPayload> crm, VariableCrmStoreProducts products, Action onShow,
              CancellationToken token);
  Task<> LoadSpriteSheet(CancellationToken token);
  Task<> LoadCatalogs(VariableCrmStoreProducts products, CancellationToken token);

  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  assets::IAssetBundlesService& _assets = Inject<assets::IAssetBundlesService>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  ICloseCrmOnFailureCommand& _closeOnFailure = Inject<ICloseCrmOnFailureCommand>();

  std::shared_ptr<VariableCrmTemplateProvider> _templates;
  // The item is kept beside its id because a repeated call with the same item just returns, while
  // another item with that id is given up.
  std::map<std::string, std::shared_ptr<ICrmItem>> _opening;  // by offer id
  bool _isSpriteSheetLoaded = false;
  TokenSourceUtils::Source _run;  // until a soft restart
};

}  // namespace qs::crm
