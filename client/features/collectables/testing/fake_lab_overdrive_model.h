/*
 * A lab overdrive model whose answers are read straight from public fields, so that a test can
 * change them at any moment. The fields are independent: setting Event does not make the state
 * active.
 */
#pragma once

#include "client/features/collectables/lab_overdrive_model.h"

namespace qs::collectables {

// The frenzy event, as the test sets it.
class FakeLabOverdriveModel : public Object, public ILabOverdriveModel {
 public:
  LabOverdriveState State() const override { return Current; }
  // The duration comes from the event, and is zero without one.
  TimeSpan OverdriveDuration() const override { return Event ? Event->Duration : TimeSpan(); }
  std::optional<LabOverdriveEventData> LabEventData() const override { return Event; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return Mission; }

  LabOverdriveState Current = LabOverdriveState::Inactive;
  std::optional<LabOverdriveEventData> Event;
  std::shared_ptr<missions::Mission> Mission;
};

}  // namespace qs::collectables
