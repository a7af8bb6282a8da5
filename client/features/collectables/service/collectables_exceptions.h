/*
 * Gives every refusal code listed here an exception type of its own. The code is the template
 * argument of CollectablesExceptionOf, the aliases at the end name the resulting classes, and they
 * all derive from CollectablesApiException, so a caller can catch one refusal or the whole family.
 * A new code needs both a constant and an alias.
 */
#pragma once

#include <string>

#include "base/format.h"
#include "client/core/network/api_exception.h"

namespace qs::collectables {

// The codes with which the backend refuses a request about the cards.
struct ServerErrorCodes {
  // The value is part of the exception's type, so each constant needs a number of its own. Two
  // with the same number would make two aliases for one class, and a catch for one would also take
  // the other.
  static constexpr int FeatureDisabled = 701;
  static constexpr int NoActiveSeason = 702;
  // CollectablesService also throws the exception for this code by itself, without a request, when
  // an album has ended.
  static constexpr int AlbumNotFound = 703;
  static constexpr int TradingDisabledForAlbum = 704;
  static constexpr int NoBoxOpenAvailable = 705;
  static constexpr int DuplicateBalanceUpdateFail = 706;
  static constexpr int ItemsCollectionFailed = 707;
  static constexpr int NoBoxTierAvailableForTrading = 708;
  static constexpr int NoBoxOrRewardAvailableForTrading = 709;
  static constexpr int FailedToAssignReward = 710;
  static constexpr int TradingOnTimeout = 711;
  static constexpr int AlbumNotActive = 712;
  static constexpr int UserItemCollectFailed = 713;
  static constexpr int AnotherTradeInProgress = 714;
  static constexpr int InsufficientTradingBalance = 715;
  static constexpr int AlbumNotStartedForUser = 716;
  // The numbers are not continuous: 717 to 720, 722 and 723 have no constant here, so a check for
  // a range would not tell whether a code is known.
  static constexpr int ItemsSetWasNotFound = 721;
  static constexpr int ReplayableLimitReached = 724;
  static constexpr int AlbumIsNotFinished = 725;
  static constexpr int ItemsSetIsNotReplayable = 726;
  static constexpr int ItemsSetIsNotCompleted = 727;
  static constexpr int ItemsSetIsNotUsersCurrentSet = 728;
};

// The constructor is protected, so this class serves as a base to catch by and is not thrown
// directly.
class CollectablesApiException : public ExceptionOf<CollectablesApiException> {
 protected:
  // The code goes into the text and is not kept in a field here: 703 with the message "gone" reads
  // "CollectablesApiException ServerError '703': gone".
  CollectablesApiException(int code, const std::string& message, std::exception_ptr refusal)
      : ExceptionOf(Format("CollectablesApiException ServerError '{0}': {1}", code, message), std::move(refusal)) {}
};

// One class for each code, so that a caller can catch what it expects.
template <int kCode>
class CollectablesExceptionOf final : public ExceptionOf<CollectablesExceptionOf<kCode>, CollectablesApiException> {
 public:
  // The code comes from the template argument, so the text cannot disagree with the type. The
  // refusal stays null when the client raises the exception without an answer from the backend.
  explicit CollectablesExceptionOf(const std::string& message, std::exception_ptr refusal = nullptr)
      : ExceptionOf<CollectablesExceptionOf, CollectablesApiException>(kCode, message, std::move(refusal)) {}
};

using FeatureDisabledException = CollectablesExceptionOf<ServerErrorCodes::FeatureDisabled>;
using NoActiveSeasonException = CollectablesExceptionOf<ServerErrorCodes::NoActiveSeason>;
using AlbumNotFoundException = CollectablesExceptionOf<ServerErrorCodes::AlbumNotFound>;
using TradingDisabledForAlbumException = CollectablesExceptionOf<ServerErrorCodes::TradingDisabledForAlbum>;
using NoBoxOpenAvailableException = CollectablesExceptionOf<ServerErrorCodes::NoBoxOpenAvailable>;
using DuplicateBalanceUpdateFailException = CollectablesExceptionOf<ServerErrorCodes::DuplicateBalanceUpdateFail>;
using ItemsCollectionFailedException = CollectablesExceptionOf<ServerErrorCodes::ItemsCollectionFailed>;
using NoBoxTierAvailableForTradingException = CollectablesExceptionOf<ServerErrorCodes::NoBoxTierAvailableForTrading>;
using NoBoxOrRewardAvailableForTradingException =
    CollectablesExceptionOf<ServerErrorCodes::NoBoxOrRewardAvailableForTrading>;
using FailedToAssignRewardException = CollectablesExceptionOf<ServerErrorCodes::FailedToAssignReward>;
using TradingOnTimeoutException = CollectablesExceptionOf<ServerErrorCodes::TradingOnTimeout>;
using AlbumNotActiveException = CollectablesExceptionOf<ServerErrorCodes::AlbumNotActive>;
using UserItemCollectFailedException = CollectablesExceptionOf<ServerErrorCodes::UserItemCollectFailed>;
using AnotherTradeInProgressException = CollectablesExceptionOf<ServerErrorCodes::AnotherTradeInProgress>;
using InsufficientTradingBalanceException = CollectablesExceptionOf<ServerErrorCodes::InsufficientTradingBalance>;
using AlbumNotStartedForUserException = CollectablesExceptionOf<ServerErrorCodes::AlbumNotStartedForUser>;
using ItemsSetWasNotFoundException = CollectablesExceptionOf<ServerErrorCodes::ItemsSetWasNotFound>;
using ReplayableLimitReachedException = CollectablesExceptionOf<ServerErrorCodes::ReplayableLimitReached>;
using AlbumIsNotFinishedException = CollectablesExceptionOf<ServerErrorCodes::AlbumIsNotFinished>;
using ItemsSetIsNotReplayableException = CollectablesExceptionOf<ServerErrorCodes::ItemsSetIsNotReplayable>;
using ItemsSetIsNotCompletedException = CollectablesExceptionOf<ServerErrorCodes::ItemsSetIsNotCompleted>;
using ItemsSetIsNotUsersCurrentSetException = CollectablesExceptionOf<ServerErrorCodes::ItemsSetIsNotUsersCurrentSet>;

}  // namespace qs::collectables
