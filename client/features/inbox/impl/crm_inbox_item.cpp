/*
 * Derives what the inbox shows and sends from a CRM record: the picture, the order of the targets,
 * the expiry and the id of the clicked target. The constructor and later updates take the same
 * path through Update, which stores the record and then sorts its targets. Records have to pass
 * IsValid first, because the rest follows their pointers without a check.
 */
#include "client/features/inbox/impl/crm_inbox_item.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/inbox/records.h"
#include "client/core/utils/timing/time.h"

namespace qs::inbox {
namespace {

using TargetPtr = std::shared_ptr<api::crm::ICrmTarget>;

bool IsOrb(const TargetPtr& target) {
  return std::dynamic_pointer_cast<api::crm::ICrmRewardPackTarget>(target) != nullptr;
}
bool LeadsToScreen(const TargetPtr& target) {
  return std::dynamic_pointer_cast<api::crm::ICrmGameUiTarget>(target) != nullptr;
}

// Only image popups and variable methods have a picture; any other delivery method gives an empty
// string.
std::string PictureOf(const std::shared_ptr<api::crm::ICrmDeliveryMethod>& method) {
  if (const auto popup = std::dynamic_pointer_cast<api::crm::ICrmImagePopupDeliveryMethod>(method)) return popup->Url;
  if (const auto variable = std::dynamic_pointer_cast<api::crm::ICrmVariableDeliveryMethod>(method))
    return variable->Url;
  return "";
}

}  // namespace

bool CrmInboxItem::IsValid(const std::shared_ptr<api::inbox::IInboxContentItem>& record) {
  return record && record->Data && record->Data->DeliveryMethod && record->Data->DeliveryMethod->Target;
}

CrmInboxItem::CrmInboxItem(api::inbox::IInboxContentItem& record, utils::ITime& time) : _id(record.Id), _time(time) {
  Update(record);
}

void CrmInboxItem::Update(api::inbox::IInboxContentItem& record) {
  // Stored together with the seconds below, because IsExpired counts them from this moment.
  _lastExpiryUpdate = _time.Now();
  _expiresIn = record.ExpiresIn;
  // A negative number means that the item never expires. Zero is kept, and makes the item expire
  // at once unless it is in use.
  if (_expiresIn && *_expiresIn < 0) _expiresIn.reset();
  _isSeen = record.Seen.value_or(false);
  _crm = record.Data;
  _url = PictureOf(_crm->DeliveryMethod);
  SortTargets();
}

void CrmInboxItem::SortTargets() {
  const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(Target());
  if (!multiple) {
    _targets = {Target()};
    return;
  }
  _isUserChoice = multiple->TargetToAward == api::crm::AwardInstruction::UserChoice;
  _targets = multiple->Targets;
  // Moves the orbs to the end and keeps the order otherwise: orb, coins, screen becomes coins,
  // screen, orb. If the player chooses, the order stays as received, since his choice is an index
  // into this list.
  if (!_isUserChoice) std::ranges::stable_partition(_targets, [](const TargetPtr& each) { return !IsOrb(each); });
}

const std::string& CrmInboxItem::OfferId() const { return _crm->OfferId; }
const std::string& CrmInboxItem::Title() const { return _crm->DeliveryMethod->Caption; }
TargetPtr CrmInboxItem::Target() const { return _crm->DeliveryMethod->Target; }

bool CrmInboxItem::HasGameUiTarget() const {
  return LeadsToScreen(Target()) || std::ranges::any_of(_targets, LeadsToScreen);
}

bool CrmInboxItem::IsExpired() const {
  if (!_expiresIn || _isInUse) return false;
  // The last second already counts as expired: an item with 60 seconds is still valid after 58
  // seconds, but no longer after 59.5.
  return _lastExpiryUpdate + TimeSpan::FromSeconds(*_expiresIn) - _time.Now() < TimeSpan::FromSeconds(1);
}

int CrmInboxItem::ClickedTargetId() const {
  if (!_isUserChoice) return Target()->TargetId;
  // A choice outside the list, or one of an empty entry, gives 0: with three targets, index 2 is
  // the last that counts.
  const bool isChosen = _userChoiceIndex >= 0 && _userChoiceIndex < std::ssize(_targets) && _targets[_userChoiceIndex];
  return isChosen ? _targets[_userChoiceIndex]->TargetId : 0;
}

}  // namespace qs::inbox
