/*
 * Names the integer codes so that callers can compare against them without literals. They are
 * plain int constants rather than an enum class, so they compare with a number without a cast, and
 * a received code that has no name here remains an ordinary value. The numbers are a contract with
 * the backend: a constant can be added, but an existing value must not be renumbered.
 */
#pragma once

namespace qs::network {

// The backend's error codes, as they arrive in ApiException::ErrorCode.
struct MeridialError {
  static constexpr int UnknownError = -1;
  // Failure is any value other than this one. A test for codes above zero would miss UnknownError,
  // which is negative.
  static constexpr int NoError = 0;
  // Separate from InsufficientBalance (4005), so code that wants to catch either has to compare
  // with both.
  static constexpr int NotEnoughBalanceToPerformOperation = 1;
  static constexpr int SomeParamRequired = 2;
  static constexpr int GameWithGivenIdDoesntExist = 3;
  static constexpr int BonusOfTheGivenTypeDoesntExist = 4;
  static constexpr int VersionIsInvalidOrNotSpecified = 5;
  static constexpr int InvalidParameterFormat = 6;
  static constexpr int ChangesCantBeApplied = 7;
  static constexpr int ProductHasGameCurrencyWhichIsNotSupportedByApplication = 8;
  static constexpr int UpsaleMultiplierDoesntExists = 9;
  static constexpr int GameManifestIsNotConfiguredForThisVersion = 10;
  static constexpr int GameRemoved = 11;
  // The values jump from 11 to 23. A code in between matches no constant.
  static constexpr int EitherSignedRequestOrFacebookUserIdParamIsRequired = 23;
  static constexpr int ZendeskTicketDetailsAreNotValid = 24;
  static constexpr int UnableToCreateZendeskTicket = 25;
  static constexpr int SessionTokenIsNotValid = 26;
  static constexpr int UncollectedJackpotWinWithGivenIdDoesntExist = 27;
  static constexpr int VellumAuthError = 28;
  static constexpr int WeWillBeRightBackSoon = 29;
  static constexpr int BalanceCanNotBeUpdated = 30;
  // From here on the values come in blocks of a thousand, with none in the 3000s. The blocks do
  // not sort the codes strictly by topic: tokens appear in 26, 1002 and 4006, so compare exact
  // values rather than ranges.
  static constexpr int ValidationFails = 1000;
  static constexpr int ParamApiTokenIsRequired = 1001;
  static constexpr int UserWithGivenTokenNotFound = 1002;
  static constexpr int HasOffersApiRespondsWithError = 1003;
  static constexpr int EitherTokenOrPlatformDeviceIdRequired = 1004;
  static constexpr int UnknownAuthenticationStrategy = 1005;
  static constexpr int AuthenticationFailed = 1006;
  static constexpr int FailedToMergeAccounts = 1007;
  static constexpr int FailedToConnectSocialAccount = 1008;
  static constexpr int GameAccountIsAlreadyConnectedToDifferentSocialAccountForThisDevice = 1009;
  static constexpr int AccountsLocationTrackingWorkerGeoIpDatabasePoolIsNotConfigured = 1010;
  static constexpr int GeoIpDatabaseIsMissing = 1011;
  static constexpr int TheRequestWasNotSignedProperly = 1012;
  // 1013 has no name here. Each value is written out, so the gap does not shift the ones that
  // follow.
  static constexpr int InvalidClientProvided = 1014;
  static constexpr int TransactionParamsAreInvalid = 2001;
  static constexpr int TransactionVerificationFailed = 2002;
  static constexpr int GivenPaymentProviderIsNotSupported = 2003;
  static constexpr int CouldNotFindProductWithGivenProductId = 2004;
  static constexpr int CouldNotConvertCurrency = 2005;
  static constexpr int SomeErrorWasOccurredWhileReportingToPaymentServer = 2006;
  // Has its own value, so a repeated transaction can be told apart from one that failed
  // verification (2002).
  static constexpr int DuplicateTransaction = 2007;
  static constexpr int TransactionFailedDueToRaceCondition = 2008;
  static constexpr int PaypalGenericError = 2009;
  static constexpr int AppStoreReceiptError = 2010;
  static constexpr int ProviderIsNotConfigured = 4001;
  static constexpr int GameAssetsWereNotConfiguredProperly = 4002;
  static constexpr int GameConfigurationIsNotValid = 4003;
  // Not the same value as TheRequestWasNotSignedProperly (1012), despite the similar name.
  static constexpr int RequestSignatureIsNotValid = 4004;
  static constexpr int InsufficientBalance = 4005;
  static constexpr int SpinTokenIsNotValid = 4006;
  static constexpr int GameSignatureIsNotValid = 4007;
  static constexpr int RequestIsAlreadyExpired = 4008;
  static constexpr int BetWithSpecifiedAmountDoesNotExists = 4009;
  static constexpr int BetDoesNotExist = 4010;
  // This block starts at the round number, unlike those at 2001 and 4001.
  static constexpr int InvalidArguments = 5000;
  static constexpr int FacebookOauthError = 5001;
  static constexpr int CounterTypeDoesNotExists = 5002;
  static constexpr int SocialAccountCouldNotBeFoundByGivenIdn = 5003;
};

}  // namespace qs::network
