/*
 * Wires the variable CRM into the application: the model is bound behind all its interfaces, and
 * each of its two views is paired with its presenter.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/variable/impl/variable_crm_model.h"
#include "client/features/crm/variable/ui/variable_crm_product_information_presenter.h"
#include "client/features/crm/variable/ui/variable_multi_target_crm_presenter.h"

namespace qs::crm {
namespace {

class VariableCrmInstaller final : public Installer {
  void BindModels() override { AllInterfaces<VariableCrmModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<VariableMultiTargetCrmView, VariableMultiTargetCrmPresenter>();
    binder.Bind<VariableCrmProductInformationView, VariableCrmProductInformationPresenter>();
  }
};

// Nothing refers to this object by name; constructing it is what hands the installer over.
const CompositionStep kVariableCrmStep("VariableCrmInstaller", Install<VariableCrmInstaller>);

}  // namespace
}  // namespace qs::crm
