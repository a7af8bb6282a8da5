/*
 * Holds the Zarnel bank's costumes for the popup and the notification. Both getters return null
 * until LoadAssets has stored the costume they serve.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"

namespace qs::seasons {
class ISeasonAssetsDownloadManager;
}

namespace qs::piggybank {

class PiggyBankAssetsModel final : public Model, public IPiggyBankAssetsModel {
 public:
  using Template = std::shared_ptr<GameObject>;

  Template ZarnelPiggyBankPopupCostumeTemplate() const override { return _popupCostume; }
  Template ZarnelPiggyBankNotificationCostumeTemplate() const override { return _notificationCostume; }
  Task<> LoadAssets() override;

 private:
  // Takes variant by value, so the coroutine owns the text while suspended. What costume refers to
  // must outlive the task, as the members do.
  Task<> LoadCostume(std::string variant, Template& costume);

  seasons::ISeasonAssetsDownloadManager& _season = Inject<seasons::ISeasonAssetsDownloadManager>();
  Template _popupCostume;
  Template _notificationCostume;
};

}  // namespace qs::piggybank
