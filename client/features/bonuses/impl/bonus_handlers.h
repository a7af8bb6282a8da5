/*
 * Opens a claim popup when a bonus of a given kind can be collected. There are two ways in:
 * TryExecuteAction looks at the bonus that the model has now, and OnChange reacts to one that
 * arrives while the handler is enabled. Both ask IsReadyToCollect, which the derived handlers
 * narrow, and both pass the popup a claimable wrapper as its payload.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/gui/popups/handler.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::bonuses {

// Holds the bonus that has just arrived, and collects through the model.
class ClaimBonusWrapper final : public IClaimBonusWrapper {
 public:
  // Two sources are joined here: the popup reads the bonus of the event, while collecting is left
  // to the model's wrapper, which looks up its bonus itself.
  ClaimBonusWrapper(std::shared_ptr<api::bonuses::IBonus> bonus, std::shared_ptr<IClaimBonusWrapper> ofModel)
      : _bonus(std::move(bonus)), _ofModel(std::move(ofModel)) {}

  std::shared_ptr<api::bonuses::IBonus> Bonus() const override { return _bonus; }
  Task<> Collect() override { return _ofModel->Collect(); }

 private:
  const std::shared_ptr<api::bonuses::IBonus> _bonus;
  const std::shared_ptr<IClaimBonusWrapper> _ofModel;
};

// Offers a bonus of one kind until it is collected or withdrawn.
template <class T>
class BaseBonusHandler : public Object, public popups::IHandler {
 public:
  // True means that a popup has been opened. False means that there is no bonus, or that it isn't
  // ready.
  bool TryExecuteAction() override {
    const auto bonus = _bonus.Value();
    if (!bonus || !IsReadyToCollect(*bonus)) return false;
    ClaimBonus(_bonus.Claimable());
    return true;
  }

  void Enable() override {
    // The exchange makes repeated calls harmless: a second Enable does not subscribe again, and
    // Disable without Enable does nothing.
    if (!std::exchange(_isEnabled, true)) _bonuses.Subscribe<T>({this, &BaseBonusHandler::OnChange});
  }
  void Disable() override {
    if (std::exchange(_isEnabled, false)) _bonuses.Unsubscribe<T>({this, &BaseBonusHandler::OnChange});
  }

 protected:
  explicit BaseBonusHandler(const views::CataloguedView& popup) : _popup(popup) {}

  // Overrides should also call this one, or a bonus that has already been collected would be
  // offered again.
  virtual bool IsReadyToCollect(T& bonus) const { return !bonus.Collected; }

 private:
  // Can be called after Disable, when an earlier listener of the same event has opened a popup.
  void OnChange(const std::shared_ptr<T>& bonus) {
    if (!_isEnabled || !bonus || !IsReadyToCollect(*bonus)) return;
    ClaimBonus(std::make_shared<ClaimBonusWrapper>(bonus, _bonus.Claimable()));
  }

  void ClaimBonus(std::shared_ptr<IClaimBonusWrapper> claimable) {
    _viewManager.OpenView(_popup, {.Payload = views::Payload(std::move(claimable))});
  }

  // Held by reference, so the definition must outlive the handler.
  const views::CataloguedView& _popup;
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IBonusModel& _bonuses = Inject<IBonusModel>();
  // Must stay below _bonuses, because members are initialized in the order of their declaration
  // and this one is made from it.
  const IBonusWrapper<T> _bonus = _bonuses.GetBonus<T>();
  bool _isEnabled = false;
};

// Handles bonuses that operators grant manually.
template <class T>
class ManualBonusHandler final : public BaseBonusHandler<T> {
 public:
  ManualBonusHandler() : BaseBonusHandler<T>(views::ViewDefinitions::ClaimManualBonusPopup) {}

 private:
  bool IsReadyToCollect(T& bonus) const override {
    // The qualified name calls the base's test. Without it, the call would come back to this
    // override and recurse.
    return bonus.Amount > 0 && BaseBonusHandler<T>::IsReadyToCollect(bonus);
  }
};

class SocialAccountConnectBonusHandler final : public BaseBonusHandler<api::bonuses::ISocialConnectBonus> {
 public:
  SocialAccountConnectBonusHandler() : BaseBonusHandler(views::ViewDefinitions::ClaimSocialBonusPopup) {}

 private:
  // Nothing here listens for a new sign-in. If a bonus is refused because no account is connected,
  // it is offered at the next TryExecuteAction or the next change of the bonus.
  bool IsReadyToCollect(api::bonuses::ISocialConnectBonus& bonus) const override {
    return bonus.Amount != 0 && BaseBonusHandler::IsReadyToCollect(bonus) && _signIn.IsAnyAccountConnected();
  }

  account::ISocialSignInModel& _signIn = Inject<account::ISocialSignInModel>();
};

}  // namespace qs::bonuses
