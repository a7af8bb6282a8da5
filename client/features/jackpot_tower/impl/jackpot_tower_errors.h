/*
 * Gathers the catalogued errors of the tower and a test that tells a missing tower from other
 * failures. The errors are compile-time constants that differ only in their identifier, while the
 * test works on an exception that has already been caught. The two structs are independent of each
 * other and hold no state.
 */
#pragma once

#include <exception>

#include "client/core/errors/error.h"

namespace qs::jackpot_tower {

// The identifiers share the prefix before the colon, but the rest does not always follow the name
// of the constant. RewardTowerSelectDoorApiError, for example, carries SELECT_DOOR_API_ERROR
// without REWARD_TOWER. To trace a reported error, search for its text and not for a name derived
// from it.
struct JackpotTowerErrors {
  static constexpr errors::CataloguedError RewardTowerGetApiError{"JACKPOT_TOWER_ERROR:REWARD_TOWER_GET_API_ERROR"};
  static constexpr errors::CataloguedError RewardTowerUnlockApiError{
      "JACKPOT_TOWER_ERROR:REWARD_TOWER_UNLOCK_API_ERROR"};
  static constexpr errors::CataloguedError RewardTowerSelectDoorApiError{"JACKPOT_TOWER_ERROR:SELECT_DOOR_API_ERROR"};
  static constexpr errors::CataloguedError RewardTowerGiveUpFloorError{"JACKPOT_TOWER_ERROR:GIVE_UP_FLOOR_ERROR"};
  static constexpr errors::CataloguedError RewardTowerCollectError{"JACKPOT_TOWER_ERROR:COLLECT_ERROR"};
  static constexpr errors::CataloguedError RewardTowerTradeActionMissingOrbError{
      "JACKPOT_TOWER_ERROR:TRADE_ACTION_MISSING_ORB_ERROR"};
  static constexpr errors::CataloguedError RewardTowerMissingTradeActionForOrb{
      "JACKPOT_TOWER_ERROR:MISSING_TRADE_ACTION_FOR_ORB"};
  // Here the constant ends in Error, but its identifier has no such ending.
  static constexpr errors::CataloguedError FailedToCollectJackpotTowerOrbError{
      "JACKPOT_TOWER_ERROR:FAILED_TO_COLLECT_JACKPOT_TOWER_ORB"};
  static constexpr errors::CataloguedError SelectDoorInvalidFloorError{
      "JACKPOT_TOWER_ERROR:SELECT_DOOR_INVALID_FLOOR_ERROR"};
  static constexpr errors::CataloguedError RewardTowerTradeConversionError{
      "JACKPOT_TOWER_ERROR:TRADE_ACTION_CONVERSION_ERROR"};
  static constexpr errors::CataloguedError DiamondCatalogNotConfigured{
      "JACKPOT_TOWER_ERROR:DIAMOND_CATALOG_PRODUCT_NOT_CONFIGURED"};
  static constexpr errors::CataloguedError HandleWrongDoorError{"JACKPOT_TOWER_ERROR:HANDLE_WRONG_DOOR_ERROR"};
  static constexpr errors::CataloguedError HandleCorrectDoorError{"JACKPOT_TOWER_ERROR:HANDLE_CORRECT_DOOR_ERROR"};
  static constexpr errors::CataloguedError RewardTowerRetryFloorError{"JACKPOT_TOWER_ERROR:RETRY_FLOOR_ERROR"};
  // The word order differs too: the identifier has STARTUP before ERROR.
  static constexpr errors::CataloguedError TradeActionApiErrorStartup{
      "JACKPOT_TOWER_ERROR:TRADE_ACTION_API_STARTUP_ERROR"};
  static constexpr errors::CataloguedError MissingCollectableCurrencyForTower{
      "JACKPOT_TOWER_ERROR:MISSING_COLLECTABLE_CURRENCY_FOR_TOWER_ERROR"};
};

// Takes an exception pointer, so a failure can be examined after its catch block has ended. A null
// pointer gives false.
struct JackpotTowerServerExceptions {
  // Whether the backend has refused a request because the player's tower is gone. The event has then ended.
  static bool IsTowerNotFoundException(const std::exception_ptr& failure);
};

}  // namespace qs::jackpot_tower
