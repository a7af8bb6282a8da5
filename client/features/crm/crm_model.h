#pragma once

#include <memory>

#include "api/crm/forward.h"
#include "base/collections/bindable_property.h"

namespace qs::crm {

class ICrmItem;

// The popup CRM that is next to be shown, or is shown.
class ICrmModel {
 public:
  virtual ~ICrmModel() = default;

  // Whether popups, banners and tiles are released at all.
  virtual bool IsEnabled() const = 0;
  virtual void SetIsEnabled(bool isEnabled) = 0;

  virtual collections::IBindableProperty<std::shared_ptr<ICrmItem>>& Crm() = 0;
  // Whether there is one, with a target.
  virtual bool HasValidCrm() const = 0;
  virtual void ClearCrm() = 0;
  // Makes a banner that the player has opened the current CRM, which shows it.
  virtual void ShowBannerCrm(std::shared_ptr<ICrmItem> item) = 0;
  virtual void SetTileCrm(std::shared_ptr<ICrmItem> item) = 0;
};

// Where the CRM that was clicked last takes the player afterwards.
class ICrmEndLocationModel {
 public:
  virtual ~ICrmEndLocationModel() = default;
  virtual std::shared_ptr<api::crm::ICrmEndLocation> EndLocation() const = 0;  // may be null
  virtual void SetEndLocation(std::shared_ptr<api::crm::ICrmEndLocation> endLocation) = 0;
};

}  // namespace qs::crm
