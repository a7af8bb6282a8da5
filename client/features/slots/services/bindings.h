#pragma once

namespace qs {
class Container;
}

namespace qs::slots {

// Binds the services that the slot players get from the application, one instance each:
//   IProfanityApi, ProfanityFilterService, IStringInputValidationOperation
//   ICustomTolvarAssetPackProvider, ITolvarAssetLoadingAnalytics, IClientDataProvider
//   IInGameJackpotsStorage with IInGameJackpotsStorageReader
//   INetworkStatusProvider with IPellacorConnectionStatusListener
//   IPellacorConnectionRetryPolicy, IPellacorInputTransformProvider
// Also binds the presenter of the bolt-on jackpot ticker.
void BindSlotServices(Container& container);

}  // namespace qs::slots
