/*
 * Holds the current CRM in a bindable property, where null means that there is none.
 * Subscriptions, banners and tiles all write that same property, so a later CRM replaces an
 * earlier one. The end location of a followed target is kept by a separate model, so clearing the
 * CRM leaves it in place.
 */
#pragma once

#include <memory>

#include "client/features/crm/crm_model.h"
#include "client/features/crm/routing/abstract_crm_model.h"

namespace qs::inbox {
class ICrmOutsideInboxModel;
}

namespace qs::crm {

class CrmModel final : public AbstractCrmModel, public ICrmModel {
 public:
  // A CRM that was not shown yet is kept for the next visit to the lobby.
  void Reset() override;

  bool IsEnabled() const override { return Service().IsEnabled(); }
  void SetIsEnabled(bool isEnabled) override { Service().SetIsEnabled(isEnabled); }
  collections::IBindableProperty<std::shared_ptr<ICrmItem>>& Crm() override { return _crm; }
  bool HasValidCrm() const override;
  void ClearCrm() override { _crm.Set(nullptr); }
  void ShowBannerCrm(std::shared_ptr<ICrmItem> item) override;
  // Unlike ShowBannerCrm, this doesn't clear the property first, so setting the item that it
  // already holds is no change.
  void SetTileCrm(std::shared_ptr<ICrmItem> item) override { _crm.Set(std::move(item)); }

 private:
  void SubscribeToCrms() override;
  void ForgetCrms() override { ClearCrm(); }
  void OnCrm(const std::shared_ptr<ICrmItem>& item);

  inbox::ICrmOutsideInboxModel& _inbox = Inject<inbox::ICrmOutsideInboxModel>();
  collections::MutableBindableProperty<std::shared_ptr<ICrmItem>> _crm;
};

class CrmEndLocationModel final : public Model, public ICrmEndLocationModel {
 public:
  void Reset() override { _endLocation = nullptr; }  // the next player may have clicked nothing

  std::shared_ptr<api::crm::ICrmEndLocation> EndLocation() const override { return _endLocation; }
  void SetEndLocation(std::shared_ptr<api::crm::ICrmEndLocation> endLocation) override {
    _endLocation = std::move(endLocation);
  }

 private:
  std::shared_ptr<api::crm::ICrmEndLocation> _endLocation;
};

}  // namespace qs::crm
