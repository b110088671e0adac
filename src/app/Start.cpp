#include "app/Start.h"

#include "app/Framework.h"
#include "app/TrialGame.h"
#include "game/flow/FlowContent.h"
#include "ui/UITypes.h"

namespace app {

void AddContentTypes(engine::ContentTypes& types)
{
    ui::AddUIContent(types);
    game::AddFlowContent(types);
}

void AddActions(engine::Actions& actions)
{
    ui::AddUIActions(actions);
    TrialGame::AddActions(actions);
}

void Start()
{
    StartFramework();
    TrialGame::Start();
}

bool IsPictureComplete() { return true; }

}  // namespace app
