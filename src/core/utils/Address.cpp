/*
 * Judges addresses by their text alone: nothing is resolved or contacted, and letters must match
 * as written, capitals included. Both tests only narrow views of the caller's text and copy
 * nothing.
 */
#include "core/utils/Address.h"

#include <algorithm>

#include "core/settings/GlobalData.h"

namespace core {

bool IsSafeAddress(std::string_view address)
{
    constexpr std::string_view kSecure = "https://", kPlain = "http://";
    if (address.starts_with(kSecure)) return true;
    if (!address.starts_with(kPlain) || GlobalData::IsReleaseVersion()) return false;
    address.remove_prefix(kPlain.size());
    const std::string_view place = address.substr(0, address.find_first_of("/?#"));
    // From "localhost:8080/x" this takes the host "localhost" and the port ":8080"; without a
    // colon the host is the whole place and the port is empty.
    const std::string_view host = place.substr(0, place.rfind(':')), port = place.substr(host.size());
    return (host == "127.0.0.1" || host == "localhost") &&
           std::all_of(port.begin(), port.end(), [](char letter) { return letter == ':' || std::isdigit(letter); });
}

bool IsBelow(std::string_view address, std::string_view server)
{
    while (server.ends_with('/')) server.remove_suffix(1);
    if (server.empty() || !address.starts_with(server)) return false;
    address.remove_prefix(server.size());
    // Below "/api" lies "/api/x", but not "/apis".
    return address.empty() || address.starts_with('/') || address.starts_with('?');
}

}  // namespace core
