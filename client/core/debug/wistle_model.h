#pragma once

#include <string_view>

namespace qs::debug {

// Measures frame rate and memory over a named stretch of play, and reports them. Does nothing while the player takes no
// part in that experiment.
class IWistleModel {
 public:
  static constexpr std::string_view kNewUserDescriptor = "app_launch_new_user";
  static constexpr std::string_view kExistingUserDescriptor = "app_launch_existing_user";
  static constexpr std::string_view kLobbyToSlotDescriptor = "lobby_to_slot";
  static constexpr std::string_view kSlotToLobbyDescriptor = "slot_to_lobby";
  static constexpr std::string_view kOpenShopDescriptor = "open_shop";

  virtual ~IWistleModel() = default;

  // Refused, with a warning, while another measurement runs.
  virtual void StartMeasurement(std::string_view descriptor) = 0;
  virtual void EndMeasurement() = 0;
};

}  // namespace qs::debug
