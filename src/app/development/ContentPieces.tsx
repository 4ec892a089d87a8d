import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { ArrowListRender, DividerRender, NumericListRender, SpecialBulletListRender } from '@/kit/html/listRenderers';
import { highlightColorsInfo } from '@/model/highlights/highlightColors';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { CellPieces } from './CellPieces';
import { longText, Piece, StyledText } from './Piece';

const nothing = () => {};
const drawing =
  "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 30 40'%3E%3Cpath d='M2 20H28' stroke='black' stroke-width='2'/%3E%3Ctext x='9' y='15' font-size='16'%3E3%3C/text%3E%3Ctext x='9' y='36' font-size='16'%3E4%3C/text%3E%3C/svg%3E";
const fraction = `<img src="${drawing}" style="width: 30px; height: 40px" data-vantel-katex="true">`;
const fragments = [
  '<p>A fórmula da água é H<sub>2</sub>O, e um mil é 10<sup>3</sup>. Veja <a href="https://a.br">a tabela</a>, <b>com calma</b>, <i>ou não</i>.</p>',
  `<p>Comemos ${fraction} da pizza, isto é, <b>três de quatro</b> fatias, e sobrou ${fraction.replace('3%3C', '1%3C')}. Quem comeu mais do que a metade?</p>`,
  '<p>Minhas abuelas,<br>tres nietos</p>texto solto <b>e forte</b><h3>Um título</h3><ul><li>um</li><li>dois</li></ul><ol><li>um</li><li><p>dois</p></li></ol>',
  '<table><tr><th>Mistura</th><th>Fases</th></tr><tr><td>água e areia</td><td>2</td></tr></table>',
];

/** What pages of textbooks are made of. */
export const ContentPieces = ({ fontScale }: { fontScale: number }) => {
  const items = [longText, 'Dois', 'Três'].map((text) => <StyledText key={text}>{text}</StyledText>);
  return (
    <>
      <Piece name="HtmlRenderer" isRow={false}>
        {fragments.map((html) => (
          <HtmlRenderer key={html} html={html} scale={fontScale} primaryColor={colors.BLUE_TWO} />
        ))}
      </Piece>
      <Piece name="HtmlRenderer, com destaque" isRow={false}>
        {highlightColorsInfo.map(({ name }, index) => (
          <HtmlRenderer
            key={name}
            html={fragments[index] ?? ''}
            scale={fontScale}
            highlights={[ChapterHighlight.load({ id: name, chapterId: '', content: '', color: name })]}
            onHighlightPress={nothing}
          />
        ))}
      </Piece>
      <Piece name="NumericListRender" isRow={false}>
        <NumericListRender items={items} scale={fontScale} startsAt={3} />
      </Piece>
      <Piece name="ArrowListRender" isRow={false}>
        <ArrowListRender items={items} scale={fontScale} primaryColor={colors.BLUE_TWO} />
      </Piece>
      <Piece name="SpecialBulletListRender" isRow={false}>
        <SpecialBulletListRender items={items} scale={fontScale} primaryColor={colors.BLUE_TWO} />
      </Piece>
      <Piece name="DividerRender" isRow={false}>
        <DividerRender scale={fontScale} />
      </Piece>
      <CellPieces fontScale={fontScale} />
      <Piece name="BookPages">
        {Object.entries({ aluna: 'lia', professor: 'caio' }).map(([role, username]) => (
          <ChipButton
            key={role}
            label={`Ler os livros como ${role}`}
            onPress={() => globalThis.location?.assign(`?kit=books&as=${username}`)}
          />
        ))}
      </Piece>
    </>
  );
};
