/*
 * Stands in for the frenzy model in tests by returning public fields that a test changes directly.
 * The three bindable properties are handed out by reference, so code bound to them works with the
 * same objects that the test sets.
 */
#pragma once

#include "base/container.h"
#include "base/object.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"

namespace qs::zarnel {

// The test sets the values. At first there is neither a frenzy nor a ticket.
class FakeExtraTiersFrenzyModel final : public Object, public IExtraTiersFrenzyModel {
 public:
  using Interfaces = TypeList<IExtraTiersFrenzyModel>;

  bindings::IBindableProperty<bool>& IsFrenzyActive() const override { return IsActive; }
  bindings::IBindableProperty<bool>& HasFrenzyEnded() const override { return HasEnded; }
  // Behaves as if the player had seen the end, so a test can check HasEnded to learn whether the
  // call was made.
  void FrenzyEndSeen() override { HasEnded.Set(false); }
  TimeSpan FrenzyTicketDuration() const override { return TimeSpan::FromSeconds(Left); }
  float RewardMultiplierValue() const override { return Increase; }
  std::int32_t FrenzyControlItemId() const override { return ControlItemId; }
  bool IsTicketAvailable() const override { return HasTicket; }
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> GetFrenzyActivationUncollectedRewards() const override {
    return Ticket;
  }
  // Follows from Mission, so the two answers cannot disagree.
  bool IsFrenzyMissionAvailable() const override { return Mission != nullptr; }
  std::shared_ptr<missions::Mission> FrenzyMission() const override { return Mission; }
  bindings::IBindableProperty<bool>& IsFrenzySlotButtonActive() const override { return HasSlotButton; }
  std::string FrenzySlotButtonRedirectUrl() const override { return SlotButtonUrl; }

  // Mutable, because the const getters return references through which the value can be changed.
  mutable bindings::BindableProperty<bool> IsActive;
  mutable bindings::BindableProperty<bool> HasEnded;
  mutable bindings::BindableProperty<bool> HasSlotButton;
  bool HasTicket = false;
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> Ticket;
  std::shared_ptr<missions::Mission> Mission;
  std::string SlotButtonUrl;
  // In seconds, so the ticket lasts a minute and a half unless a test changes it.
  double Left = 90;
  float Increase = 0;
  std::int32_t ControlItemId = 0;
};

}  // namespace qs::zarnel
