/*
 * Keeps one inbox item as the latest backend record plus what has happened to it on the client.
 * Update replaces everything that comes from the record, while the flags for use, consumption and
 * removal and the player's choice outlive it. The model holds these objects by shared pointer and
 * sets the flags during a click, so views that hold the same item see the change.
 */
#pragma once

#include "api/inbox/forward.h"
#include "base/time.h"
#include "client/features/inbox/crm_inbox_item.h"

namespace qs::utils {
class ITime;
}

namespace qs::inbox {

class CrmInboxItem final : public ICrmInboxItem {
 public:
  // Whether the record holds a CRM that can be shown.
  static bool IsValid(const std::shared_ptr<api::inbox::IInboxContentItem>& record);

  // The record must be valid.
  CrmInboxItem(api::inbox::IInboxContentItem& record, utils::ITime& time);
  // The record must be valid here too, and must belong to this item: its id is not compared.
  void Update(api::inbox::IInboxContentItem& record);

  int InboxItemId() const override { return _id; }
  const std::string& OfferId() const override;
  const std::string& Title() const override;
  // The reference is to a member that the next Update overwrites, so copy the string to keep it.
  const std::string& Url() const override { return _url; }
  std::shared_ptr<api::crm::ICrm> Data() const override { return _crm; }
  std::shared_ptr<api::crm::ICrmTarget> Target() const override;
  const std::vector<std::shared_ptr<api::crm::ICrmTarget>>& Targets() const override { return _targets; }
  bool HasGameUiTarget() const override;

  bool Seen() const override { return _isSeen; }
  bool IsExpired() const override;
  // While it is, the item does not expire: the player gets whatever the backend has accepted.
  void SetIsInUse(bool isInUse) { _isInUse = isInUse; }
  std::optional<int> ExpiresIn() const override { return _expiresIn; }
  bool IsConsumed() const override { return _isConsumed; }
  // There is no way back: a used item stays out of the list for as long as this object lives.
  void SetIsConsumed() { _isConsumed = true; }
  bool NeedsToBeRemoved() const override { return _needsToBeRemoved; }
  void SetNeedsToBeRemoved(bool needsToBeRemoved) { _needsToBeRemoved = needsToBeRemoved; }

  bool IsUserChoice() const override { return _isUserChoice; }
  int UserChoiceIndex() const override { return _userChoiceIndex; }
  // Takes the index unchecked; ClickedTargetId checks it against the list.
  void SetUserChoiceIndex(int index) override { _userChoiceIndex = index; }
  // Of the target that a click awards.
  int ClickedTargetId() const;

 private:
  void SortTargets();

  const int _id;
  // Held by reference, so the clock must outlive the item.
  utils::ITime& _time;
  std::shared_ptr<api::crm::ICrm> _crm;
  std::vector<std::shared_ptr<api::crm::ICrmTarget>> _targets;
  std::string _url;
  DateTime _lastExpiryUpdate;
  std::optional<int> _expiresIn;
  // The first target counts as chosen until the player picks another.
  int _userChoiceIndex = 0;
  bool _isSeen = false;
  bool _isInUse = false;
  bool _isConsumed = false;
  bool _needsToBeRemoved = false;
  bool _isUserChoice = false;
};

}  // namespace qs::inbox
