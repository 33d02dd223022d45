using System.Numerics;
namespace Engine.Tests;

public sealed class TextTests
{
    static readonly (string Language, string Text)[] lines =
    [
        ("en", "The sea kept what we wrote. “Will you carry the lamp — or shall I…?” <color=#f8d878>80 marks</color>"),
        ("ja", "海図に名前のない岸辺がある。「灯台まで、あと二日だ……」<color=#f8d878>銀貨八十枚</color>を払いますか？"),
        ("fr", "«Très bien», dit-elle: l’œuvre est à l’abri. Où êtes-vous né? <color=#f8d878>80 pièces</color>"),
        ("it", "Perché no? È già l’alba, e la città non c’è più. <color=#f8d878>80 monete</color>"),
        ("de", "Große Übung: Der Leuchtturmwärter schläft über dem Kartentisch. <color=#f8d878>80 Münzen</color>"),
        ("es", "¿Mañana? ¡Sí! El señor pingüino olvidó su brújula. <color=#f8d878>80 monedas</color>"),
        ("pt", "Não há ação sem coração; a maré sobe às três. <color=#f8d878>80 moedas</color>"),
        ("ru", "Записки о неписаном береге: «Ты помнишь, где маяк?» <color=#f8d878>80 монет</color>"),
        ("ko", "지도에 이름이 없는 해안이 있다. “등대까지 이틀 남았어.” <color=#f8d878>은화 80닢</color>"),
        ("zht", "海圖上有一處沒有名字的海岸。「離燈塔還有兩天……」<color=#f8d878>八十枚銀幣</color>，要付嗎？"),
        ("zhc", "海图上有一处没有名字的海岸。“离灯塔还有两天……”<color=#f8d878>八十枚银币</color>，要付吗？"),
        ("th", "มีชายฝั่งที่ไม่มีชื่อบนแผนที่ “อีกสองวันจะถึงประภาคาร” <color=#f8d878>เหรียญเงิน ๘๐ เหรียญ</color>"),
    ];

    [Fact]
    public void Twelve_languages_on_a_sheet()
    {
        var unifontFirst = TestFonts.Unifont;
        foreach (var (w, h) in new[] { (1280, 720), (1920, 1080) })
        {
            using var host = new Host(new() { Hidden = true, Size = (w, h) });
            new Node("camera").Add<Camera>();
            var canvas = new Node("canvas");
            canvas.Add<Canvas>();
            for (int i = 0; i < lines.Length; i++)
            {
                var cell = new Node(lines[i].Language, canvas);
                var box = cell.Add<Box>();
                box.Pivot = new(0, 1);
                box.Tie(new(new(0, 1), new(0, 1)));
                box.Size = new(600, 250);
                box.Offset = new(20 + i % 3 * 630, -20 - i / 3 * 265);
                cell.Add<Picture>().Color = new(.1f, .12f, .25f);
                var text = new Node("text", cell).Add<Label>();
                text.Box.Tie(Anchor.Fill, new(10, 10, 10, 10));
                text.Text = lines[i].Text;
                if (lines[i].Language is "zht" or "zhc") { text.Font = unifontFirst; text.LineSpacing = 1.2f; }
                else text.LineSpacing = .9f;
            }
            host.Step();
            host.Save($"/tmp/sheet{h}.png");
        }
    }
}
