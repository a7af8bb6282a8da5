#pragma once

#include <memory>

#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/inbox/crm_reaction_provider.h"
#include "client/features/inbox/screens/ui/targets_for_sale.h"
#include "client/gui/views/base_presenter.h"

namespace qs::inbox {

// For the items with options.
template <class TView>
class CrmInboxMultiTargetItemPresenter : public views::BasePresenter<TView> {
 public:
  void Initialize() override {
    this->View().OptionClicked += {this, &CrmInboxMultiTargetItemPresenter::ClickOption};
    this->View().OnClickResponseReceived += {this, &CrmInboxMultiTargetItemPresenter::ReactToClickResponse};
  }

 protected:
  virtual void ClickOption(int index) = 0;
  // Does what the item promises, after the backend has accepted the click.
  virtual void ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) = 0;

  void CreateNewReaction(std::shared_ptr<api::crm::ICrmTarget> target, CrmReactionPayload payload) {
    Spawn(_reactions.ReactToClickResponse(std::move(target), std::move(payload)));
  }

  // Reacts to the target that the player has chosen, or to all, and ends the item. A tap buys one product, however many
  // the item has.
  void Sell(std::shared_ptr<ICrmInboxItem> item, const CrmReactionPayload& payload) {
    auto targets = item->Targets();  // a copy, because a reaction can change the item
    if (item->IsUserChoice()) targets = {TargetAt(*item, item->UserChoiceIndex())};
    for (const auto& each : WithOneProduct(std::move(targets), payload.StoreProduct.get())) {
      if (each) CreateNewReaction(each, payload);
    }
    if (item->NeedsToBeRemoved()) Inbox.RemoveCrmInboxItem(item);
    OutsideInbox.TryCrmCloseOutsideInbox();
    this->View().RequestCloseInboxView();
  }

  // Returns null if the item has no such target.
  static std::shared_ptr<api::crm::ICrmTarget> TargetAt(const ICrmInboxItem& item, int index) {
    const auto& targets = item.Targets();
    return index >= 0 && index < static_cast<int>(targets.size()) ? targets[index] : nullptr;
  }

  ICrmInboxModel& Inbox = Inject<ICrmInboxModel>();
  ICrmOutsideInboxModel& OutsideInbox = Inject<ICrmOutsideInboxModel>();

 private:
  ICrmReactionProvider& _reactions = Inject<ICrmReactionProvider>();
};

}  // namespace qs::inbox
