#pragma once

#include <string_view>

namespace qs::debug {

// Measures and reports frame rate and memory over a named period of play. Does nothing unless the player is in that
// experiment.
class IWistleModel {
 public:
  static constexpr std::string_view kNewUserDescriptor = "app_launch_new_user";
  static constexpr std::string_view kExistingUserDescriptor = "app_launch_existing_user";
  static constexpr std::string_view kLobbyToSlotDescriptor = "lobby_to_slot";
  static constexpr std::string_view kSlotToLobbyDescriptor = "slot_to_lobby";
  static constexpr std::string_view kOpenShopDescriptor = "open_shop";

  virtual ~IWistleModel() = default;

  // Logs a warning and does nothing while another measurement is running.
  virtual void StartMeasurement(std::string_view descriptor) = 0;
  virtual void EndMeasurement() = 0;
};

}  // namespace qs::debug
