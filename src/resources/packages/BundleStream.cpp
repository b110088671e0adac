#include "resources/packages/BundleStream.h"

#include "core/settings/FrameworkSettings.h"

namespace resources {

char BundleStream::Key() { return core::FrameworkSettings::Get().keys.bundles.front(); }

std::streambuf::int_type BundleStream::underflow()
{
    file.read(buffer.data(), buffer.size());
    const auto count = file.gcount();
    if (count <= 0) return std::streambuf::traits_type::eof();
    Mask(buffer.data(), static_cast<std::size_t>(count), key);
    setg(buffer.data(), buffer.data(), buffer.data() + count);
    return std::streambuf::traits_type::to_int_type(buffer.front());
}

}  // namespace resources
