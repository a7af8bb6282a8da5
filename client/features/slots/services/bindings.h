#pragma once

namespace qs {
class Container;
}

namespace qs::slots {

// Binds the services that the slot players get from the application, one instance each, created on first use:
//   IProfanityApi, IProfanityFilterService, IStringInputValidationOperation
//   ICustomTolvarAssetPackProvider, ITolvarAssetLoadingAnalytics, IClientDataProvider
//   IInGameJackpotsStorage with IInGameJackpotsStorageReader
//   INetworkStatusProvider with IPellacorConnectionStatusListener
//   IPellacorConnectionRetryPolicy, IPellacorInputTransformProvider
// IClientDataProvider is the exception: it is created here, because it must not miss the first settings. So call this
// after ISubscriber and IAudioManager are bound.
void BindSlotServices(Container& container);

}  // namespace qs::slots
