/*
 * Runs an engine web request and turns it into the four callbacks: pieces as they arrive, and the
 * end once Update finds the request done.
 */
#include "net/downloads/DownloadAgentHelper.h"

#include "engine/scene/World.h"

namespace net {

void DownloadAgentHelper::OnCreated() { engine::World::Get().KeepAcrossScenes(GetObject()); }

void DownloadAgentHelper::Download(const std::string& uri)
{
    request = std::make_unique<engine::WebRequest>(uri);
    request->SetReceiver([this](std::string_view bytes) {
        UpdateBytes(bytes);
        if (request) UpdateLength(static_cast<std::int64_t>(bytes.size()));  // it may have failed meanwhile
    });
    request->Send();
}

void DownloadAgentHelper::Update()
{
    if (!request || !request->Done()) return;
    // Only this status asks for the half file to be deleted; after a 404 it is left.
    constexpr int kRangeNotSatisfiable = 416;
    // Taken out of the member first: the agent answers with Reset, which would otherwise destroy
    // the request while its result is still being read.
    const auto ended = std::exchange(request, nullptr);
    if (ended->GetResult() == engine::WebRequest::Result::Success)
        Complete(ended->ReceivedBytes());
    else
        Error(ended->Status() == kRangeNotSatisfiable, ended->Error());
}

void DownloadAgentHelper::Shutdown()
{
    Reset();
    GetObject().Destroy();
}

}  // namespace net
