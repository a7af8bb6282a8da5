/*
 * Replaces the inbox item and the inbox model with versions that a test controls through public
 * fields. Code under test reads these fields through the interfaces, and its calls to the model
 * are noted in Calls in the order they come. Refreshes and clicks stay open until the test
 * completes Refreshed or Answer. Changes to Items reach the listeners only through Publish.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "api/crm/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/object.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"

namespace qs::inbox {

// An item whose state the test sets. Its targets keep the order of the JSON.
class FakeInboxItem final : public Object, public ICrmInboxItem {
 public:
  explicit FakeInboxItem(int id, const std::string& targetJson = R"({"type": "blank"})",
                         const std::string& deliveryType = "image_popup")
      : Id(id),
        Offer("offer-" + std::to_string(id)),
        Name("Item " + std::to_string(id)),
        Picture("https://pictures.test/" + std::to_string(id)),
        _crm(api::Read<api::crm::Crm>(R"({"delivery_method": {"type": ")" + deliveryType +
                                      R"(", "internal_name": "two_tiles", "target": )" + targetJson + "}}")) {
    // A multiple target is unrolled into its parts, any other becomes a list of one, so Targets
    // can be walked in the same way for both.
    const auto several = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(Target());
    if (several) {
      _targets = several->Targets;
    } else {
      _targets = {Target()};
    }
  }

  int Id;
  std::string Offer;
  std::string Name;
  std::string Picture;
  bool WasSeen = false;
  bool HasExpired = false;
  bool IsUsedUp = false;  // the backend has said so
  int ChosenIndex = 0;

  int InboxItemId() const override { return Id; }
  const std::string& OfferId() const override { return Offer; }
  const std::string& Title() const override { return Name; }
  const std::string& Url() const override { return Picture; }
  std::shared_ptr<api::crm::ICrm> Data() const override { return _crm; }
  std::shared_ptr<api::crm::ICrmTarget> Target() const override { return _crm->DeliveryMethod->Target; }
  const std::vector<std::shared_ptr<api::crm::ICrmTarget>>& Targets() const override { return _targets; }
  // One game UI part is enough, even if the other parts of a multiple target lead elsewhere.
  bool HasGameUiTarget() const override {
    for (const auto& each : _targets) {
      if (std::dynamic_pointer_cast<api::crm::ICrmGameUiTarget>(each)) return true;
    }
    return false;
  }
  bool Seen() const override { return WasSeen; }
  bool IsExpired() const override { return HasExpired; }
  std::optional<int> ExpiresIn() const override { return std::nullopt; }
  // Fixed, as is ExpiresIn above: to make an item go away, a test sets IsUsedUp, which
  // NeedsToBeRemoved reports.
  bool IsConsumed() const override { return false; }
  bool NeedsToBeRemoved() const override { return IsUsedUp; }
  bool IsUserChoice() const override {
    const auto several = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(Target());
    return several && several->TargetToAward == api::crm::AwardInstruction::UserChoice;
  }
  int UserChoiceIndex() const override { return ChosenIndex; }
  void SetUserChoiceIndex(int index) override { ChosenIndex = index; }

 private:
  const std::shared_ptr<api::crm::ICrm> _crm;
  std::vector<std::shared_ptr<api::crm::ICrmTarget>> _targets;
};

// An inbox that holds what the test puts into it. The test answers the refreshes and the clicks.
class FakeInboxModel final : public Object, public ICrmInboxModel {
 public:
  bool IsAvailable = true;
  std::vector<Item> Items;
  collections::MutableBindableProperty<int> Unseen;
  // Shared by all refreshes: once completed, it gives later calls a finished task too, unless the
  // test puts a new source here.
  CompletionSource<> Refreshed;
  CompletionSource<Item> Answer;  // to the last click
  std::vector<std::string> Calls;

  // For a test that has changed Items in place; the vector itself tells nobody.
  void Publish() { _listed.SetIsChanged(); }
  void Publish(std::vector<Item> items) {
    Items = std::move(items);
    Publish();
  }

  bool IsCrmInboxAvailable() const override { return IsAvailable; }
  collections::IBindableProperty<int>& UnseenCrmCount() override { return Unseen; }
  collections::IBindableProperty<Seq<Item>>& InboxItems() override { return _listed; }
  Task<> RefreshInbox() override {
    Calls.push_back("refresh");
    return Refreshed.GetTask();
  }
  Task<> MarkCrmInboxItemAsSeen(int itemId) override {
    Calls.push_back("seen " + std::to_string(itemId));
    return Task<>::FromResult();
  }
  void MarkCrmInboxItemAsSeenAndRefreshOverview(Item item) override {
    Calls.push_back("seen outside " + std::to_string(item->InboxItemId()));
  }
  // Notes, for example, "click outside 3 choice 0" for item 3 when useInboxApi is true.
  Task<Item> CrmInboxItemClicked(Item item, bool useInboxApi) override {
    Calls.push_back((useInboxApi ? "click outside " : "click ") + std::to_string(item->InboxItemId()) + " choice " +
                    std::to_string(item->UserChoiceIndex()));
    // Each click gets a fresh source, so an answer set before the click is lost and Answer belongs
    // to the latest click only.
    Answer = {};
    return Answer.GetTask();
  }
  // Without an open click this cancels an unused source, which the next click replaces.
  void CancelItemClickedTaskIfNeeded() override { Answer.TrySetCancelled(); }
  void RemoveCrmInboxItem(const Item& item) override {
    Calls.push_back("remove " + std::to_string(item->InboxItemId()));
    // The copy is needed because item may refer to an element of Items. Erasing moves the
    // elements, so the value to compare with would change halfway.
    std::erase(Items, Item(item));
    Publish();
  }

 private:
  // The lambda returns a copy of Items as they are when it runs, not when the model was made.
  collections::ResettableMutableBindableProperty<Seq<Item>> _listed{Seq<Item>::Deferred([this] { return Items; })};
};

}  // namespace qs::inbox
