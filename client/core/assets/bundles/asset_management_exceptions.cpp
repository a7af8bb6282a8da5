/*
 * Builds the message texts of the bundle library's failures. Each constructor puts the names,
 * types or address it is given into one sentence and passes that to its ExceptionOf base. Nothing
 * else is kept, so a handler must tell failures apart by class and not by parsing the text.
 */
#include "client/core/assets/bundles/asset_management_exceptions.h"

#include "base/format.h"

namespace qs::assets {

AssetLocationInvalidException::AssetLocationInvalidException(const std::string& location)
    : ExceptionOf("Asset location '" + location + "' is invalid.") {}

AssetNotCachedException::AssetNotCachedException(const std::string& asset, const std::string& bundle)
    : ExceptionOf("Asset '" + asset + "' from bundle '" + bundle + "' isn't cached.") {}

// The arguments follow the placeholders, not the parameters: {1} is the type and {2} the bundle,
// although the bundle is passed in second.
AssetNotFoundException::AssetNotFoundException(const std::string& asset, const std::string& bundle, TypeKey type)
    : ExceptionOf(Format("Unable to load asset '{0}' of type '{1}' from '{2}'.", asset, type.FullName(), bundle)) {}

AssetSourceNotFoundException::AssetSourceNotFoundException(const std::string& id)
    : ExceptionOf("Unable to find asset source '" + id + "'.") {}

AssetSourceNotSupportedException::AssetSourceNotSupportedException(const std::string& id)
    : ExceptionOf("Asset source '" + id + "' is not supported.") {}

// The actual type comes before the expected one. Both are TypeKey, so swapped arguments would
// compile and turn the message around.
AssetTypeMismatchException::AssetTypeMismatchException(const std::string& asset, const std::string& bundle,
                                                       TypeKey actual, TypeKey expected)
    : ExceptionOf(Format("Asset '{0}' from bundle '{1}' is '{2}', but '{3}' was expected.", asset, bundle,
                         actual.FullName(), expected.FullName())) {}

SpriteSheetNotFoundException::SpriteSheetNotFoundException(const std::string& name)
    : ExceptionOf("Unable to find sprite sheet '" + name + "'.") {}

BundleDisposedException::BundleDisposedException(const std::string& bundle)
    : ExceptionOf("Bundle '" + bundle + "' has already been disposed.") {}

// Cached means loaded in memory here. A bundle that was only prefetched into the web cache can
// still cause this failure.
BundleNotCachedException::BundleNotCachedException(const std::string& bundle)
    : ExceptionOf("Bundle '" + bundle + "' isn't cached.") {}

// The component is the last parameter but fills {0}, so it goes first in the argument list.
ComponentNotFoundException::ComponentNotFoundException(const std::string& asset, const std::string& bundle,
                                                       TypeKey component)
    : ExceptionOf(Format("Unable to find component '{0}' in the template '{1}' from bundle '{2}'.",
                         component.FullName(), asset, bundle)) {}

EmbeddedBundleLoadException::EmbeddedBundleLoadException(const std::string& bundle)
    : ExceptionOf("An error occured while loading embedded bundle '" + bundle + "'.") {}

NonEmbeddedBundleException::NonEmbeddedBundleException(const std::string& bundle)
    : ExceptionOf("Unable to load '" + bundle + "' synchronously - it's not embedded.") {}

BundleManifestNotFoundException::BundleManifestNotFoundException(const std::string& uri)
    : ExceptionOf("Unable to find a manifest in the bundle at '" + uri + "'.") {}

}  // namespace qs::assets
