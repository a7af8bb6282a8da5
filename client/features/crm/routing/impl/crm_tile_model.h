/*
 * Declares the store of CRMs on tiles, which is read through StoredCrms and filled by the
 * subscriptions. Each change to its entries is followed by OnCrmStoreChanged, so observers find
 * the new state when they look.
 */
#pragma once

#include <map>
#include <memory>
#include <string>

#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/routing/abstract_crm_model.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class IGameModel;
}

namespace qs::crm {

class ICrmTargetValidCheckerProvider;

class CrmTileModel final : public AbstractCrmModel, public ICrmTileModel {
 public:
  const std::map<std::string, CrmTileDataList>& StoredCrms() const override { return _crms; }
  bool ContainsAnyCrmForTile(const std::string& tileId) const override;
  bool CanShowCrmImagePopup(const std::shared_ptr<ICrmItem>& item) const override;
  void RemoveCrmTile(ICrmItem& item) override;

 private:
  void SubscribeToCrms() override;
  void ForgetCrms() override;
  void OnCrm(const std::shared_ptr<ICrmItem>& item);
  void OnCrmRemoved(const std::shared_ptr<ICrmItem>& item);
  // Also the callback for a postponed item, so it can run several times for one arrival.
  void Show(const std::shared_ptr<ICrmItem>& item);
  void Add(const std::shared_ptr<ICrmItem>& item, const std::string& tileId);

  slots::IGameModel& _gameModel = Inject<slots::IGameModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  ICrmTargetValidCheckerProvider& _availability = Inject<ICrmTargetValidCheckerProvider>();
  // By tile id. A list may be empty, and its length is checked against MaxCrms before an entry is
  // added.
  std::map<std::string, CrmTileDataList> _crms;
};

}  // namespace qs::crm
